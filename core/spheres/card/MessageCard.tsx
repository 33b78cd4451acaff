import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { shallowEqual } from 'react-redux';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { getProfile } from '../../profiles/selectors';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import type { TruneEntity } from '../../tables/trunes';
import { STATUS_ERROR } from '../../tables/unsentWrites';
import { COLOR_BLACK_LIGHT, COLOR_GREY_LIGHT, FONT_REGULAR, SPACING_S } from '../../theme/theme';
import { openThread } from '../../thread/openThread';
import { PressContext } from '../../ui/buttons/pressContexts';
import { KvText } from '../../ui/KvText';
import { RecordBoundary } from '../../ui/RecordBoundary';
import { openRoute } from '../../ui/routes/openRoute';
import { AnonymousMessage } from '../content/AnonymousMessage';
import { getAutomaticTitle } from '../content/automaticMessages';
import { Content } from '../content/Content';
import { useMessageTranslation } from '../content/useMessageTranslation';
import { read } from '../posts/readMarks';
import { isMarkRead } from '../posts/requests';
import {
  getMessageSelector,
  isBlockedMessageSelector,
  isMessageFromBlockedUserSelector,
  isPrivate,
  selectCarried,
} from '../posts/selectors';
import { getOrgIdSelector } from '../selectors';
import { Actions } from './Actions';
import { Header } from './Header';
import { MessageCardFooter } from './MessageCardFooter';
import { MessageFooter } from './MessageFooter';
import { MESSAGE_STYLE } from './messageStyle';
import { TruneWrapper } from './TruneWrapper';

type Props = {
  truneId: number;
  externalId: string;
  /** The sphere's. */
  color: string;
  /** A press on the card itself does nothing. */
  disabled?: boolean;
  /** It has been looked at long enough to count as read. */
  isReadable?: boolean;
  isMinimallyVisible?: boolean;
  /** It stands at the top of its own thread. */
  isFullscreen?: boolean;
};

export function MessageCard({ truneId, ...props }: Props) {
  const trune = useAppSelector((state) => getMessageSelector(state, { truneId }));
  const carried = useAppSelector((state) => selectCarried(state, trune), shallowEqual);
  return (
    trune && (
      <RecordBoundary record={[trune, carried]}>
        <Card trune={trune} {...props} />
      </RecordBoundary>
    )
  );
}

function Card({
  trune,
  externalId,
  color: sphereColor,
  disabled = false,
  isReadable = true,
  isMinimallyVisible = true,
  isFullscreen = false,
}: Omit<Props, 'truneId'> & { trune: TruneEntity }) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const { id } = trune;
  const orgId = useAppSelector((state) => getOrgIdSelector(state, { externalId }));
  const isAdmin = useAppSelector((state) => getProfile(state, externalId)['sphere-admin'] === true);
  const isBlockedUser = useAppSelector((state) => isMessageFromBlockedUserSelector(state, trune));
  const isHidden = useAppSelector((state) => isBlockedMessageSelector(state, { id }));
  const { messageTranslated, onTranslate } = useMessageTranslation(id);

  // Not again when the post turns unread under the reader's eyes: that is what they asked for.
  const readOnce = useEffectEvent((truneId: number) => {
    if (!isMarkRead(trune)) dispatch(read(truneId, externalId));
  });
  useEffect(() => {
    if (isReadable) readOnce(id);
  }, [isReadable, id]);

  const style = MESSAGE_STYLE[trune.style ?? ''];
  const color = style?.color ?? sphereColor;
  const automaticTitle = getAutomaticTitle(trune);
  const isBlocked = isBlockedUser || isHidden;
  const hasFailed = trune.tmpStatus === STATUS_ERROR;
  const hasMenu = automaticTitle ? isAdmin : !trune.isTmp || hasFailed;

  const goToThread = (autoFocus: boolean) => {
    if (id > 0) openThread(navigation, { externalId, truneId: id, autoFocus });
  };
  const takeBack = () =>
    openRoute(navigation, 'NewMessage', { externalId, failedId: id }, externalId);
  const open = () => {
    if (disabled || isFullscreen) return;
    if (hasFailed) takeBack();
    else goToThread(false);
  };

  return (
    // No button to screen readers: it would swallow the text and the buttons inside it.
    <Pressable
      accessible={false}
      tabIndex={-1}
      testID={`post ${id}`}
      unstable_pressDelay={80}
      onPress={open}
      style={({ pressed }) => pressed && !isFullscreen && !disabled && styles.pressed}
    >
      <TruneWrapper isPrivate={isPrivate(trune) && !isFullscreen} isUnread={!isMarkRead(trune)}>
        <Header
          trune={trune}
          externalId={externalId}
          color={color}
          truneStyle={style?.icon}
          isBlockedUser={isBlockedUser && !automaticTitle}
          overridenTitle={automaticTitle && t(automaticTitle)}
        >
          {hasMenu && (
            <Actions
              message={trune}
              externalId={externalId}
              color={color}
              onTranslate={onTranslate}
            />
          )}
        </Header>
        {automaticTitle ? (
          <AnonymousMessage trune={trune} messageColor={color} externalId={externalId} />
        ) : isBlocked ? (
          <View style={styles.inset}>
            <KvText style={styles.insetText}>
              {`⚠️ ${t(isBlockedUser ? 'block-profile-message-inset' : 'block-message-inset')}`}
            </KvText>
          </View>
        ) : (
          <PressContext value={open}>
            <Content
              trune={trune}
              externalId={externalId}
              color={color}
              orgId={orgId ?? undefined}
              messageTranslated={messageTranslated}
              isMinimallyVisible={isMinimallyVisible}
            />
          </PressContext>
        )}
        {!isBlocked && (
          <>
            <MessageCardFooter
              truneId={id}
              reactions={trune.reactions}
              comments={trune.children}
              goToThread={isFullscreen ? undefined : () => goToThread(false)}
            />
            <MessageFooter
              message={trune}
              externalId={externalId}
              goToThread={isFullscreen ? undefined : () => goToThread(true)}
            />
          </>
        )}
      </TruneWrapper>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  pressed: { opacity: 0.7 },
  inset: {
    marginBottom: 12,
    padding: SPACING_S,
    borderRadius: 10,
    backgroundColor: COLOR_GREY_LIGHT,
  },
  insetText: { fontSize: 14, lineHeight: 20, color: COLOR_BLACK_LIGHT, fontFamily: FONT_REGULAR },
});
