import type { Page } from '@playwright/test';
import { expect, type Platform } from './app.ts';

const SIGN_IN_PATHS = /^\/(person|auth|totp|otptel|password|oauth)\//;
const SECRET_FIELDS =
  /^(password|signin-password|current_password|code|otp|token|code_verifier|refresh_token)$/;

type Received = { path: string; body: Record<string, string> };

/** What the app has sent to sign in, and the tokens it got, may lie in the credential store only. */
export async function expectNoStoredSecret(page: Page, { control }: Platform) {
  const requests = (await control('requests')) as Received[];
  const sent = requests
    .filter(({ path }) => SIGN_IN_PATHS.test(path))
    .flatMap(({ path, body }) =>
      Object.entries(body ?? {}).filter(
        // An invitation's token comes from a link, which the app keeps.
        ([field]) => SECRET_FIELDS.test(field) && !(path === '/person/create' && field === 'token'),
      ),
    )
    .map(([, secret]) => secret);

  const { credentials, others } = await page.evaluate(async () => {
    const { session, ...rest } = { ...sessionStorage };
    const databases = await indexedDB.databases();
    return {
      credentials: JSON.parse(session ?? '{}') as Record<string, unknown>,
      others: JSON.stringify([{ ...localStorage }, rest, document.cookie, databases]),
    };
  });
  const { accessToken, refreshToken } = credentials;
  const tokens = [accessToken, refreshToken].filter((token) => typeof token === 'string');

  expect(sent).not.toHaveLength(0);
  expect(others).toContain('store:');
  for (const secret of [...sent, ...tokens]) expect(others).not.toContain(secret);
}
