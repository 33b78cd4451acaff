import type { Page } from '@playwright/test';
import { expect, type Platform } from './app.ts';

const SIGN_IN_PATHS = /^\/(person|auth|totp|otptel|password|oauth)\//;
const PASSWORD_FIELDS = /password/;
const SIGN_IN_FIELDS = /^(code|otp|token|code_verifier|refresh_token)$/;

type Received = { path: string; body: Record<string, unknown> | null };

/** The passwords that the platform was sent, and what else opens a session. */
async function sentSecrets({ control }: Platform) {
  const isSecret = (path: string, field: string) =>
    PASSWORD_FIELDS.test(field) ||
    // An invitation's token comes from a link, which the app keeps.
    (SIGN_IN_PATHS.test(path) &&
      SIGN_IN_FIELDS.test(field) &&
      !(path === '/person/create' && field === 'token'));
  return ((await control('requests')) as Received[]).flatMap(({ path, body }) =>
    Object.entries(body ?? {}).flatMap(([field, value]) => (isSecret(path, field) ? [value] : [])),
  );
}

/** All that the browser keeps for the app, by place, and apart from it the credential store. */
export const readKept = (page: Page) =>
  page.evaluate(async () => {
    const answerOf = <Result>(request: IDBRequest<Result>) =>
      new Promise<Result>((resolve, reject) => {
        request.onsuccess = () => resolve(request.result);
        request.onerror = () => reject(request.error);
      });
    const { session, ...rest } = { ...sessionStorage };
    const places: Record<string, string> = {
      ...Object.fromEntries(Object.entries(localStorage)),
      sessionStorage: JSON.stringify(rest),
      cookies: document.cookie,
      address: JSON.stringify([location.href, history.state]),
    };
    for (const { name = '' } of await indexedDB.databases()) {
      const database = await answerOf(indexedDB.open(name));
      for (const table of database.objectStoreNames) {
        const rows = await answerOf(database.transaction(table).objectStore(table).getAll());
        places[`database ${name} ${table}`] = JSON.stringify(rows);
      }
      database.close();
    }
    for (const name of await caches.keys()) {
      const cache = await caches.open(name);
      for (const { url } of await cache.keys()) {
        places[`cache ${name} ${url}`] = (await (await cache.match(url))?.text()) ?? '';
      }
    }
    return { credentials: JSON.parse(session ?? '{}') as Record<string, unknown>, places };
  });

/** The names of the places that hold one of these texts, as it is or as part of an address. */
export function placesWith(places: Record<string, string>, texts: unknown[]) {
  const forms = texts.flatMap((text) =>
    text && typeof text === 'string' ? [text, encodeURIComponent(text)] : [],
  );
  return Object.entries(places)
    .filter((place) => forms.some((form) => place.some((text) => text.includes(form))))
    .map(([name]) => name);
}

/** What the app has sent to sign in, and the tokens it got, may lie in the credential store only. */
export async function expectNoStoredSecret(page: Page, platform: Platform) {
  const sent = await sentSecrets(platform);
  const { credentials, places } = await readKept(page);
  expect(sent).not.toHaveLength(0);
  expect(Object.keys(places).join()).toContain('store:');
  expect(placesWith(places, [...sent, credentials.accessToken, credentials.refreshToken])).toEqual(
    [],
  );
}

const CRASH = 'A crash at the end of the walk';

/** A report tells what led to the crash: the requests, screens and log lines before it. */
async function crash(page: Page, { control }: Platform) {
  await page.evaluate((message) => reportError(new Error(message)), CRASH);
  const reports = async () => JSON.stringify(await control('crash-reports'));
  await expect.poll(reports).toContain(CRASH);
  return reports();
}

/**
 * Follows a walk and learns its tokens and chat sessions from what it sends. Answers with the check
 * for its end: none of them, and no password, was ever saved, reported or sent to another host.
 */
export async function watchSecrets(page: Page, platform: Platform) {
  const tokens = new Set<string>();
  const chatSessions = new Set<string>();
  const seen: Record<string, string> = {};
  const note = (place: string, text: string) => {
    seen[place] = `${seen[place] ?? ''}\n${text}`;
  };

  page.context().on('request', (request) => {
    const [url, headers, body] = [request.url(), request.headers(), request.postData() ?? ''];
    if (new URL(url).origin !== platform.origin) {
      return note(`request to ${url}`, JSON.stringify(headers) + body);
    }
    const [, token] = /^Bearer (.+)/.exec(headers.authorization ?? '') ?? [];
    const [, chatSession] = /^<body[^>]* sid=["']([^"']+)/.exec(body) ?? [];
    if (token) tokens.add(token);
    if (chatSession) chatSessions.add(chatSession);
  });

  // What is saved on one screen, such as its address, may be gone by the end.
  await page.exposeFunction('noteSaved', note);
  await page.addInitScript(() => {
    const { setItem } = Storage.prototype;
    Storage.prototype.setItem = function (key, text) {
      if (this === localStorage) noteSaved(key, text);
      setItem.call(this, key, text);
    };
  });

  return async () => {
    const reports = await crash(page, platform);
    const { credentials, places } = await readKept(page);
    expect(Object.keys(seen).join()).toContain('NAVIGATION_STATE');
    const all = [
      ...tokens,
      ...chatSessions,
      ...(await sentSecrets(platform)),
      credentials.refreshToken,
    ];
    expect([...tokens]).toContain(credentials.accessToken);
    expect([...chatSessions]).not.toHaveLength(0);
    expect([...placesWith(seen, all), ...placesWith({ ...places, reports }, all)]).toEqual([]);
  };
}

declare global {
  var noteSaved: (key: string, text: string) => void;
}
