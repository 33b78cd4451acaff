import type { CredentialStore } from '../../device/storage/credentials';
import type { KeyValueStore } from '../../device/storage/keyValueStore';
import { currentEpoch } from '../../session/sessionEpoch';
import { reportSoon } from './report';
import type { Changes } from './savedKey';

type Tokens = { accessToken: string | null; refreshToken: string | null };

const KEY = 'session';
const signedOut: Tokens = { accessToken: null, refreshToken: null };

/**
 * Keeps the session's tokens in the credential store. They carry the number of the session that the
 * saved state belongs to: tokens and state are written one after the other, and a phone that was
 * stopped in between must not send one user's writes with another one's token.
 */
export class SavedSession {
  private credentials: CredentialStore;
  private number: number;
  private epoch = currentEpoch();
  private tokens = signedOut;

  constructor(storage: KeyValueStore, credentials: CredentialStore) {
    this.credentials = credentials;
    this.number = Number(storage.get(KEY) ?? 0);
  }

  restore(): Tokens {
    const { session, accessToken = null, refreshToken = null } = this.read();
    if (session === this.number) this.tokens = { accessToken, refreshToken };
    else if (session !== undefined) this.write('');
    return this.tokens;
  }

  collect({ accessToken, refreshToken }: Tokens, changes: Changes) {
    const isNewSession = this.epoch !== currentEpoch();
    if (isNewSession) {
      this.epoch = currentEpoch();
      this.number = (this.number || 0) + 1;
      changes.set(KEY, String(this.number));
    }
    const { tokens } = this;
    const isSame = accessToken === tokens.accessToken && refreshToken === tokens.refreshToken;
    if (isSame && !isNewSession) return;
    this.tokens = { accessToken, refreshToken };
    const isSignedIn = Boolean(accessToken ?? refreshToken);
    this.write(isSignedIn ? JSON.stringify({ session: this.number, ...this.tokens }) : '');
  }

  private read(): Partial<Tokens & { session: number }> {
    try {
      return JSON.parse(this.credentials.get() || '{}');
    } catch (failure) {
      reportSoon('CREDENTIALS_UNREADABLE', failure);
      return {};
    }
  }

  private write(text: string) {
    try {
      this.credentials.set(text);
    } catch (failure) {
      reportSoon('CREDENTIALS_NOT_SAVED', failure);
    }
  }
}
