/*
 * Writes a chosen frequency as a profile item, then has the account loaded again, since the cards
 * read their values from there.
 */
import type { StoredError } from '../../api/errors';
import { setProfileItem } from '../../profiles/requests';
import type { AppDispatch } from '../../store/store';
import { loadAccount } from '../requests';

export const ProfileItemKey = {
  EMAIL_SUMMARY_FREQUENCY: '2',
  EMAIL_NOTIFICATION_FREQUENCY: '10',
} as const;
export type ProfileItemKey = (typeof ProfileItemKey)[keyof typeof ProfileItemKey];

/** Saves a choice, and ends once the reloaded record shows it. A failed reload is thrown. */
export function saveFrequency(key: ProfileItemKey, value: string) {
  return async (dispatch: AppDispatch) => {
    // Stays undefined until the callback of the request runs; awaiting it then yields no failure.
    let reload: Promise<StoredError | undefined> | undefined;
    const request = setProfileItem({ key, value }, () => {
      reload = dispatch(loadAccount());
    });
    // Must be awaited before reload is read, because the callback that sets it runs in the course
    // of this request.
    await dispatch({ ...request, meta: { press: `profile item ${key}` } });
    const failure = await reload;
    if (failure) throw failure;
  };
}
