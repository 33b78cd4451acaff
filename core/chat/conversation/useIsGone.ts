import { useAppSelector } from '../../store/hooks';
import { useLoad } from '../../store/useLoad';
import { dialogsLoad } from '../connection/archive';
import { selectDiscussion } from '../selectors';

/** Whether it has ended. One that this phone doesn't know yet may still come with the next listing. */
export function useIsGone(discussionId: string) {
  const { isWaiting } = useLoad(dialogsLoad(discussionId));
  const exists = useAppSelector((state) => !!selectDiscussion(state, discussionId));
  return !exists && !isWaiting;
}
