import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';
import { getErrorMessage } from '../api/errorMessages';
import type { StoredError } from '../api/errors';
import { recordError } from '../device/crashReports';
import { utilLog } from '../device/logging';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { useAppSelector, useAppStore } from '../store/hooks';
import { onWriteRefused } from '../store/outboxSender';
import { isTruneGone } from '../tables/trunes';
import { openRoute } from '../ui/routes/openRoute';
import { useClosing } from '../ui/routes/useClosing';
import { clearError } from './requests';
import { getErrorDiscussion } from './selectors';

export const POST_GONE: StoredError = { name: 'DomainError', message: 'object-trune-not-found' };
const DOESNT_EXIST = 'error-doesnt-exist';
const NO_PERMISSION = 'error-no-permission';
const THREAD_WRITES = ['COMMENT_WRITE', 'TALK_READ'];

/**
 * Says what the platform refuses in an open thread, and leads out of one whose post is gone.
 * An alert would close what lies above a covered thread: that one waits until it is shown again.
 */
export function useThreadAlerts(truneId: number) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const store = useAppStore();
  const { close } = useClosing();
  const error = useAppSelector((state) => getErrorDiscussion(state, truneId));
  const hasPost = useAppSelector(({ trunes }) => truneId in trunes.byId);
  const isDeletedHere = useAppSelector(({ trunes }) => trunes.byId[truneId]?.isDeleted === true);

  const tell = useEffectEvent((failure: StoredError, leaves: boolean) => {
    if (!isTruneGone(failure)) {
      recordError('THREAD_ERROR', JSON.stringify(failure));
      utilLog('thread').error(failure.message);
    }
    openRoute(navigation, 'AlertModal', {
      type: 'ERROR',
      message: getErrorMessage(failure, t),
      onPress: leaves || failure.message === DOESNT_EXIST ? () => close() : undefined,
    });
  });

  useEffect(() => {
    // What an earlier visit left behind has been reset since it was read.
    if (!error || error !== getErrorDiscussion(store.getState(), truneId)) return;
    const leaves = !hasPost || error.message === NO_PERMISSION;
    if (leaves && !isFocused) return;
    store.dispatch(clearError(truneId));
    if (isFocused) tell(error, leaves);
  }, [error, hasPost, isFocused, store, truneId]);

  const hadPost = useRef(false);
  const leave = useEffectEvent(() => close());
  useEffect(() => {
    const isGone = hadPost.current && !hasPost;
    if (isGone && !isFocused) return;
    if (isDeletedHere) leave();
    else if (isGone) tell(POST_GONE, true);
    hadPost.current = hasPost && !isDeletedHere;
  }, [hasPost, isDeletedHere, isFocused]);

  useEffect(
    () =>
      onWriteRefused((refusal, { type, meta }) => {
        const isOurs = meta.offline.rollback?.meta?.truneId === truneId;
        if (!isOurs || !THREAD_WRITES.includes(type)) return false;
        // The post's own request has told, or will, that there is nothing to read here.
        if (type === 'TALK_READ' && (isTruneGone(refusal) || refusal.message === NO_PERMISSION)) {
          return true;
        }
        if (!navigation.isFocused()) return false;
        tell(refusal, isTruneGone(refusal));
        return true;
      }),
    [navigation, truneId],
  );
}
