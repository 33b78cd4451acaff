import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { bubble } from '../../composer/bubbleStyles';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import type { CommentEntity } from '../../tables/comments';
import { toOneLine } from '../../text/oneLine';
import {
  COLOR_BLACK_LIGHT,
  COLOR_GREY_MEDIUM,
  COLOR_GREY_NIGHT,
  FONT_REGULAR,
} from '../../theme/theme';
import { controlLabel } from '../../ui/buttons/controlLabel';
import { MaybeTouchable } from '../../ui/buttons/MaybeTouchable';
import { Touchable } from '../../ui/buttons/Touchable';
import { Doc } from '../../ui/documents/Doc';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { usePictureSource } from '../../ui/links/usePictureSource';
import { hasLeft, nameStyles } from './CommentName';
import { useBlockedLine } from './useBlockedLine';

type Props = {
  attachedComment: CommentEntity;
  color: string;
  /** Of the comment that quotes. */
  isOwner?: boolean;
  /** Makes it the composer's preview of a reply. */
  close?: () => void;
  onScroll?: () => void;
};

const getAttachedText = ({ string_original, pictures }: CommentEntity) =>
  string_original || pictures?.[0]?.title || '';

/** The comment that another one replies to, in one line. */
export function AttachedComment(props: Props) {
  const { attachedComment: quoted, color, isOwner = false, close, onScroll } = props;
  const { t } = useTranslationContext();
  const blockedLine = useBlockedLine(quoted);
  const { owner } = quoted;
  const [picture] = (!blockedLine && quoted.pictures) || [];
  const [doc] = (!blockedLine && quoted.docs) || [];
  const source = usePictureSource(picture?.path || picture?.large);
  const text = blockedLine ?? toOneLine(getAttachedText(quoted), t);
  return (
    <MaybeTouchable onPress={onScroll} style={bubble(isOwner, color).callerMessageContainer}>
      <View style={[styles.row, close && styles.besideCross]}>
        <View style={styles.texts}>
          {owner && (
            <KvText numberOfLines={1} style={nameStyles.name}>
              {close && t('reply-to')}
              {hasLeft(quoted) ? (
                <KvText style={[nameStyles.name, nameStyles.left]}>
                  {t('trune-demised-owner')}
                </KvText>
              ) : (
                <KvText style={[nameStyles.name, { color }]}>
                  {owner.login ? `@${owner.login}` : owner.complete_name}
                </KvText>
              )}
            </KvText>
          )}
          {text !== '' && (
            <KvText numberOfLines={blockedLine ? undefined : 1} style={styles.text}>
              {text}
            </KvText>
          )}
        </View>
        {source && <Image source={source} style={styles.picture} />}
      </View>
      {doc && (
        <View style={styles.document}>
          <Doc doc={doc} iconSize={18} disabled />
        </View>
      )}
      {close && (
        <Touchable aria-label={controlLabel(t, 'close')} onPress={close} style={styles.cross}>
          <KvIcon name="close" size={13} color={COLOR_GREY_NIGHT} />
        </Touchable>
      )}
    </MaybeTouchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 24 },
  besideCross: { paddingRight: 30 },
  texts: { flexGrow: 1, flexShrink: 1, gap: 6 },
  text: { fontFamily: FONT_REGULAR, fontSize: 16, lineHeight: 21, color: COLOR_BLACK_LIGHT },
  picture: { width: 45, height: 45, borderRadius: 4, backgroundColor: COLOR_GREY_MEDIUM },
  document: { pointerEvents: 'none' },
  cross: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
