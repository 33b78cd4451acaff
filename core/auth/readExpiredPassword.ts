import { PASSWORD_EXPIRED } from '../api/errorMessages';
import type { StoredError } from '../api/errors';
import type { RenewPasswordRouteParams } from './openOffline';

/** What the renewal needs, when the refusal asks for one. The login typed makes up for a missing one. */
export function readExpiredPassword(
  error: StoredError,
  userLogin: string,
): RenewPasswordRouteParams | undefined {
  if (error.name !== 'DomainError' || error.message !== PASSWORD_EXPIRED) return undefined;
  const { login, token = '' } = (error.data ?? {}) as Partial<RenewPasswordRouteParams>;
  return { login: login || userLogin, token };
}
