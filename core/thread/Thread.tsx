import { useCallback, useEffect, useLayoutEffect, useRef } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { releaseTopics, subscribeToSphere, subscribeToTalk } from '../api/liveUpdates';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { useCharter } from '../orgs/useCharter';
import { useSphereColor } from '../spheres/useSphereColor';
import { useAppDispatch, useAppSelector } from '../store/hooks';
import { useLoad } from '../store/useLoad';
import { isTruneGone } from '../tables/trunes';
import { COLOR_BLACK_LIGHT, COLOR_GREY_BG, SPACING_S } from '../theme/theme';
import { EmptyComponent } from '../ui/EmptyComponent';
import { useApiEffect } from '../ui/hooks/useApiEffect';
import { KvText } from '../ui/KvText';
import { AboveKeyboard } from '../ui/layout/AboveKeyboard';
import type { ScreenProps } from '../ui/routes/useClosing';
import { CommentForm, type CommentFormHandle } from './CommentForm';
import type { ThreadRouteParams } from './openThread';
import { loadMissingRoles, loadPost, postLoad, resetThread } from './requests';
import { ThreadList, type ThreadListHandle } from './ThreadList';
import { POST_GONE, useThreadAlerts } from './useThreadAlerts';
import { loadRights, useCanWrite } from './writingRights';

export function Thread({ route }: ScreenProps<ThreadRouteParams>) {
  useCharter(route.params.externalId);
  return <OpenThread key={route.params.truneId} {...route.params} holder={route.key} />;
}

function OpenThread({
  externalId,
  truneId,
  autoFocus,
  holder,
}: ThreadRouteParams & { holder: string }) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const sphereColor = useSphereColor(externalId);
  const hasPost = useAppSelector(({ trunes }) => truneId in trunes.byId);
  const canWrite = useCanWrite(externalId);
  const list = useRef<ThreadListHandle>(null);
  const form = useRef<CommentFormHandle>(null);

  useLayoutEffect(() => {
    dispatch(resetThread(truneId));
    return () => void dispatch(resetThread(truneId));
  }, [dispatch, truneId]);

  useEffect(() => {
    subscribeToTalk(truneId, holder);
    subscribeToSphere(externalId, holder);
    return () => releaseTopics(holder);
  }, [truneId, externalId, holder]);

  const load = useCallback(() => {
    dispatch(loadRights(externalId));
    dispatch(loadMissingRoles(externalId));
    return dispatch(loadPost(truneId, externalId));
  }, [dispatch, externalId, truneId]);
  useApiEffect(load, { onFirstRender: true, onActiveState: true }, { component: 'Thread' });
  useThreadAlerts(truneId);

  if (!hasPost) return <MissingPost truneId={truneId} color={sphereColor} onRetry={load} />;
  return (
    <AboveKeyboard>
      <ThreadList
        ref={list}
        parentId={truneId}
        externalId={externalId}
        sphereColor={sphereColor}
        canWrite={canWrite}
        onReply={(comment) => form.current?.replyTo(comment)}
        onTakeBack={(comment) => form.current?.takeBack(comment)}
      />
      {canWrite ? (
        <CommentForm
          ref={form}
          externalId={externalId}
          truneId={truneId}
          sphereColor={sphereColor}
          autoFocus={autoFocus}
          onSend={() => list.current?.scrollToNewest()}
        />
      ) : (
        <KvText style={styles.restricted}>{t('talk-restricted-to-staff')}</KvText>
      )}
    </AboveKeyboard>
  );
}

type MissingProps = { truneId: number; color: string; onRetry: () => void };

function MissingPost({ truneId, color, onRetry }: MissingProps) {
  const { isWaiting, failure = POST_GONE } = useLoad(postLoad(truneId));
  if (isWaiting) return <ActivityIndicator size="large" color={color} style={styles.waiting} />;
  return <EmptyComponent failure={failure} onRetry={isTruneGone(failure) ? undefined : onRetry} />;
}

const styles = StyleSheet.create({
  waiting: { flex: 1 },
  restricted: {
    padding: SPACING_S,
    textAlign: 'center',
    color: COLOR_BLACK_LIGHT,
    backgroundColor: COLOR_GREY_BG,
  },
});
