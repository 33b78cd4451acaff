import { AuthRequest } from 'expo-auth-session';
import { returnAddress } from './oauthReturn';

type Question = {
  clientId: string;
  redirectUrl: string;
  authorizationEndpoint: string;
  additionalParameters: Record<string, string>;
  scopes: string[];
};

/** What the token endpoint wants in exchange for tokens, or the provider's word for its refusal. */
export type Permission =
  { code: string; codeVerifier: string; redirectUri: string } | { refusal: string };

/** Lets the user sign in on the provider's own page. Only an answer to this very question counts. */
export async function askPermission(question: Question): Promise<Permission> {
  const { clientId, scopes, additionalParameters, authorizationEndpoint } = question;
  const redirectUri = returnAddress(question.redirectUrl);
  const request = new AuthRequest({
    clientId,
    redirectUri,
    scopes,
    extraParams: additionalParameters,
  });
  const answer = await request.promptAsync({ authorizationEndpoint });
  if (answer.type === 'error') return { refusal: answer.error?.code ?? 'canceled' };
  if (answer.type !== 'success' || !answer.params.code) return { refusal: 'canceled' };
  return { code: answer.params.code, codeVerifier: request.codeVerifier ?? '', redirectUri };
}
