import { useCallback, useLayoutEffect, useRef } from 'react';
import { selectIsLoaded } from '../session/accountV2';
import { useAppStore } from '../store/hooks';
import { press } from '../store/press';
import { useApiEffect } from '../ui/hooks/useApiEffect';
import { loadAccount } from './requests';

/**
 * Keeps the record of a screen that edits it fresh, unless told to hold still. A failure shows in
 * the banner when the screen has an older record to show, else in `AccountLoaded`.
 */
export function useAccountLoad(component: string, isHeld = false) {
  const { dispatch, getState } = useAppStore();
  // A new function would make `useApiEffect` load at once.
  const held = useRef(isHeld);
  useLayoutEffect(() => {
    held.current = isHeld;
  });
  const fetchAccount = useCallback(
    () =>
      press(`account of ${component}`, async () => {
        if (held.current) return;
        const failure = await dispatch(loadAccount());
        if (failure && selectIsLoaded(getState())) throw failure;
      }),
    [dispatch, getState, component],
  );
  useApiEffect(
    fetchAccount,
    { onFirstRender: true, onFocus: true, onActiveState: true },
    { component },
  );
  return fetchAccount;
}
