import { useEffect, useEffectEvent } from 'react';
import type { StoredError } from '../api/errors';
import { selectError } from '../session/auth';
import { useAppSelector } from '../store/hooks';

/** Calls back once for each failure of the session, such as a refused sign-in. */
export function useRefusal(callback: (refusal: StoredError) => void) {
  const error = useAppSelector(selectError);
  const call = useEffectEvent(callback);
  useEffect(() => {
    if (error) call(error);
  }, [error]);
}
