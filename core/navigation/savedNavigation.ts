import { isValidElement } from 'react';
import { keepText } from '../device/storage/keepText';

const KEY = 'NAVIGATION_STATE_V1';

/** Their parameters hold what opens a session. */
const SECRET_ROUTES = ['RenewPassword', 'OtpAuthModal'];

type Values = Record<string, unknown>;

const namesSecretRoute = ({ name, screen }: Values) =>
  SECRET_ROUTES.includes(String(name)) || SECRET_ROUTES.includes(String(screen));

/** The state as text, without functions, elements and what secret routes were given. */
export function navigationStateText(state: unknown): string {
  const seen = new Set<unknown>();
  const plain = (value: unknown): unknown => {
    if (typeof value === 'function' || isValidElement(value)) return undefined;
    if (typeof value !== 'object' || value === null) return value;
    if (seen.has(value)) return undefined;
    seen.add(value);
    const copy = Array.isArray(value)
      ? value.map(plain)
      : Object.fromEntries(
          Object.entries(value)
            .filter(([key]) => key !== 'params' || !namesSecretRoute(value as Values))
            .map(([key, member]) => [key, plain(member)]),
        );
    seen.delete(value);
    return copy;
  };
  return JSON.stringify(plain(state));
}

export const saveNavigationState = (state: unknown) => keepText(KEY, navigationStateText(state));
