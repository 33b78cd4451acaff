import { useCallback, useRef } from 'react';
import { useAppSelector, useAppStore } from '../../store/hooks';
import { initialMembers } from '../../tables/members';
import { useApiEffect } from '../../ui/hooks/useApiEffect';
import { useMount } from '../../ui/hooks/useMount';
import { getMembers, resetMember } from './requests';

/** A sphere's members, page by page. Nothing is asked of a sphere that doesn't list them. */
export function useMembers(externalId: string, isListed: boolean) {
  const { dispatch, getState } = useAppStore();
  const members = useAppSelector((state) => state.members[externalId] ?? initialMembers);
  const lastAsked = useRef(1);

  const ask = useCallback(
    (page: number, manner?: Parameters<typeof getMembers>[2]) => {
      lastAsked.current = page;
      if (isListed) dispatch(getMembers(externalId, page, manner));
    },
    [externalId, isListed, dispatch],
  );
  const restart = useCallback(() => ask(1, { replaces: true }), [ask]);
  const askAgain = useCallback(() => ask(lastAsked.current), [ask]);

  useApiEffect(restart, { onFirstRender: true, onActiveState: true });
  useApiEffect(askAgain, { onFocus: true });
  useMount(() => () => void dispatch(resetMember(externalId)));

  const askNext = () => {
    const { loaded, loadMore, currentPage } = getState().members[externalId] ?? initialMembers;
    if (loaded && loadMore) ask(currentPage + 1);
  };

  return { ...members, askNext, askAgain, askFresh: () => ask(1, { refresh: true }) };
}
