import type { FlashListRef } from '@shopify/flash-list';
import { type RefObject, useEffect, useRef } from 'react';
import { useAppSelector } from '../../store/hooks';
import { useLoad } from '../../store/useLoad';
import { dialogsLoad } from '../connection/archive';
import { useDiscussionsContext } from '../DiscussionsProvider';
import { selectOldestServerId } from '../selectors';
import type { Row } from './rows';

/** In heights of the list. */
const NEAR_TOP = 0.75;
/** The list has placed a new page by then. */
const SETTLED_MS = 300;

/**
 * Asks for the page before while the reader is near the list's top. The list itself tells only when
 * they get there: not when they are still there after a page of few texts, or after a tunnel.
 */
export function useOlderPages(discussionId: string, list: RefObject<FlashListRef<Row> | null>) {
  const { isAttached, getOlderMessages } = useDiscussionsContext();
  const { isDone } = useLoad(dialogsLoad(discussionId));
  const oldestId = useAppSelector((state) => selectOldestServerId(state, discussionId));
  // A page that brings nothing must not be asked for without end.
  const askedBefore = useRef<string>(undefined);

  useEffect(() => {
    if (!isAttached) askedBefore.current = undefined;
    if (!isAttached || !isDone || askedBefore.current === oldestId) return;
    const timer = setTimeout(() => {
      if (!list.current) return;
      const reach = NEAR_TOP * list.current.getWindowSize().height;
      if (list.current.getAbsoluteLastScrollOffset() > reach) return;
      askedBefore.current = oldestId;
      getOlderMessages(discussionId);
    }, SETTLED_MS);
    return () => clearTimeout(timer);
  }, [list, getOlderMessages, discussionId, isAttached, isDone, oldestId]);

  return {
    onStartReached: () => getOlderMessages(discussionId),
    onStartReachedThreshold: NEAR_TOP,
  };
}
