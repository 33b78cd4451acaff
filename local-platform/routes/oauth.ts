/*
 * Signs a person in through a browser redirect. The authorize request shows a page with a button
 * for each eligible person; the pressed button posts to consent, which stores a grant under a
 * random code and sends the browser back with that code. The token request then trades the code,
 * or a refresh token, for a session. The return address and the challenge travel through the page
 * as hidden fields, which is why consent tests the address again.
 */
import { createHash, randomUUID } from 'node:crypto';
import { Page, type Routes } from '../call.ts';
import { endSession, openSession, renewByRefreshToken } from '../sessions.ts';
import { fullName, MINUTE, now, seeded, world } from '../world.ts';
import { findAccount } from './signIn.ts';

type Grant = { login: string; redirect: string; challenge: string; expires: number };

/**
 * Grants wait here under their code, from the consent until the exchange takes them out.
 */
const oauth = seeded(() => ({ grants: new Map<string, Grant>() }));

/**
 * Replaces the signs that have a meaning in HTML by their character numbers, a double quote by
 * &#34; for instance, so that a value cannot end the attribute it stands in.
 */
const toHtml = (text: string) => text.replaceAll(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`);

const fail = (error: string) =>
  new Page(JSON.stringify({ error }), { 'Content-Type': 'application/json' }, 400);

/** The app's own address, or a page of this machine when it runs in a browser. */
const mayReturnTo = (address: string) =>
  address === process.env.EXPO_PUBLIC_OAUTH2_REDIRECT_URI ||
  (URL.canParse(address) &&
    /^https?:$/.test(new URL(address).protocol) &&
    ['localhost', '127.0.0.1'].includes(new URL(address).hostname));

const isKnownClient = (id: unknown) => id === process.env.EXPO_PUBLIC_OAUTH2_CLIENT_ID;

/**
 * Parameters already in the address stay, unless an answer has the same name: an address ending in
 * `?x=1` that gets the code `abc` ends in `?x=1&code=abc`.
 */
const returnTo = (address: string, answer: Record<string, string>) => {
  const url = new URL(address);
  for (const [name, value] of Object.entries(answer)) url.searchParams.set(name, value);
  return new Page('', { Location: url.href }, 302);
};

/** Those whom no refusal and no second factor keeps from signing in with one press. */
const people = () =>
  world.people.filter(({ login }) => {
    // Someone without an account passes as well, because each optional test then yields undefined.
    const account = findAccount(login);
    return !account?.refusal && !account?.codes && !account?.isPasswordExpired;
  });

/**
 * All buttons share the name `login`, so the form sends the value of the pressed one alone. The
 * last button sends an empty value, which consent reads as a refusal.
 */
const consentPage = (fields: Record<string, string>) => `<!doctype html>
<html lang="fr">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>Nivora</title>
<style>
  body { font: 17px system-ui; max-width: 22rem; margin: 2rem auto; padding: 0 1rem; color: #223 }
  button { font: inherit; width: 100%; padding: .7rem; margin: .2rem 0; border-radius: .5rem;
    border: 1px solid #1b6e8c; background: #fff; color: #1b6e8c; text-align: left }
  button[value=""] { border: 0; text-align: center }
</style>
<h1>Nivora</h1>
<p>Qui êtes-vous ?</p>
<form method="post" action="/oauth/consent">
${Object.entries(fields)
  .map(([name, value]) => `<input type="hidden" name="${toHtml(name)}" value="${toHtml(value)}">`)
  .join('\n')}
${people()
  .map(
    (one) => `<button name="login" value="${toHtml(one.login)}">${toHtml(fullName(one))}</button>`,
  )
  .join('\n')}
<button name="login" value="">Annuler</button>
</form>
</html>`;

/**
 * Gives a session only if the code is known, still valid, and comes with the same return address
 * and the verifier that belongs to the challenge.
 */
function exchange({ code, code_verifier = '', redirect_uri }: Record<string, string>) {
  const grant = oauth.grants.get(code ?? '');
  // The grant goes before anything is tested, so a code serves for one attempt: after a wrong
  // verifier, the right one fails too.
  oauth.grants.delete(code ?? '');
  // The S256 method of PKCE: the SHA-256 hash of the verifier, in base64url, has to equal the
  // challenge that the authorize request brought.
  const challenge = createHash('sha256').update(code_verifier).digest('base64url');
  const isValid =
    grant &&
    grant.expires > now() &&
    grant.redirect === redirect_uri &&
    grant.challenge === challenge;
  return isValid ? openSession(grant.login) : undefined;
}

/** The identity provider: authorization code with PKCE, one-time refresh tokens. */
export const oauthRoutes: Routes = {
  'GET /oauth/authorize': ({ query }) => {
    const fields = query as Record<string, string>;
    const { client_id, redirect_uri = '', response_type } = fields;
    // Answered here and not by a redirect, since the address itself may be what was refused.
    if (!isKnownClient(client_id) || !mayReturnTo(redirect_uri)) return fail('invalid_client');
    const { state = '', code_challenge = '', code_challenge_method } = fields;
    // The client and the address have passed by now, so this error can travel back to the app,
    // along with the `state` it sent.
    if (response_type !== 'code' || !code_challenge || code_challenge_method !== 'S256') {
      return returnTo(redirect_uri, { error: 'invalid_request', state });
    }
    return new Page(consentPage({ redirect_uri, state, code_challenge }), {
      'Content-Type': 'text/html; charset=utf-8',
    });
  },

  'POST /oauth/consent': ({ body }) => {
    const {
      login,
      redirect_uri = '',
      state = '',
      code_challenge = '',
    } = body as Record<string, string>;
    if (!mayReturnTo(redirect_uri)) return fail('invalid_client');
    if (!login) return returnTo(redirect_uri, { error: 'access_denied', state });
    const code = randomUUID();
    // The exchange compares this with `now()` and wants it strictly later, so a code is dead once
    // a full minute has gone by.
    const expires = now() + MINUTE;
    oauth.grants.set(code, { login, redirect: redirect_uri, challenge: code_challenge, expires });
    return returnTo(redirect_uri, { code, state });
  },

  'POST /oauth/token': ({ body }) => {
    const fields = body as Record<string, string>;
    if (!isKnownClient(fields.client_id)) return fail('invalid_client');
    // Any grant type other than `refresh_token` is handled as the exchange of a code.
    const session =
      fields.grant_type === 'refresh_token'
        ? renewByRefreshToken(fields.refresh_token ?? '')
        : exchange(fields);
    if (!session) return fail('invalid_grant');
    // `expires_in` is the time that remains, while `expire` is the moment itself, written as text.
    return {
      access_token: session.token,
      token_type: 'Bearer',
      refresh_token: session.refreshToken,
      expires_in: session.expires - now(),
      expire: String(session.expires),
    };
  },

  'POST /oauth/revoke': ({ body }) => {
    endSession((body as { token: string }).token);
  },
};
