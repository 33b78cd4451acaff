import type { Translate } from '../i18n/TranslationProvider';

/** The platform's words for refusals that screens react to. */
export const NOT_AUTHENTICATED = 'user_not_authenticated';
export const PASSWORD_EXPIRED = 'password-expired';
export const BAD_LOGIN_PASSWD = 'msg-bad-login-passwd';
export const NOT_GATE_ACCESS = 'not-gate-access';
export const EXCLUDED = 'you-are-excluded';
export const BLOCKED_ACCOUNT = ['msg-blocked-account-s3', 'msg-manually-blocked-account-s2'];
export const ORG_LAST_ADMIN = 'org-leave-is-last-admin';
export const SPHERE_LAST_ADMIN = 'need_new_admin';

/** A failure as it was thrown, or as the store keeps it. */
export type ShownError = { name?: string; message?: string; data?: unknown };

export function isErrorData(value: unknown): value is { data: unknown } {
  return typeof value === 'object' && value !== null && 'data' in value;
}

/** The text of a failure. One without a text of its own gets a general one. */
export function getErrorMessage(error: ShownError | null | undefined, t: Translate): string {
  const items = isErrorData(error) && Array.isArray(error.data) ? error.data : [];
  const isTransfer = error?.name === 'NetworkError' || error?.name === 'HttpError';
  const text = t(`error-${error?.message}`, {
    ...Object.fromEntries(items.map((item, index) => [`arg-${index + 1}`, item])),
    // Two texts know their first argument by a name.
    ...(items.length > 0 && { data: items[0], provider: items[0] }),
    defaults: [{ scope: isTransfer ? 'error-no-connexion' : 'error-default' }],
  });
  return toPlainText(text);
}

/** Some texts name a contact as a link, others by a bare mail link: people read its address. */
const toPlainText = (text: string) =>
  text.replaceAll(/\[(.*?)\]\(.*?\)/g, '$1').replaceAll('mailto:', '');
