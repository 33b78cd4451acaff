/*
 * Frames whatever it is given as children, so that the look of a post's ground is kept apart from
 * its content. Two independent flags add to it: isPrivate puts a banner above the frame and
 * borders on it, and isUnread puts a red dot inside it. It holds no state, so the marks change as
 * soon as the caller passes other flags.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import {
  COLOR_BLACK_LIGHT,
  COLOR_GREY_NIGHT,
  COLOR_RED_BRIGHT,
  COLOR_WHITE_DEFAULT,
  SPACING_M,
  SPACING_XS,
} from '../../theme/theme';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';

type Props = { isPrivate: boolean; isUnread: boolean; children: ReactNode };

/** The white ground of a post, with the marks of a private and of an unread one. */
export function TruneWrapper({ isPrivate, isUnread, children }: Props) {
  const { t } = useTranslationContext();
  // The banner is a sibling of the frame, not its child, so it stands above the top border and
  // outside the white ground.
  return (
    <>
      {isPrivate && (
        <View style={styles.banner}>
          <KvIcon name="key" size={14} color={COLOR_BLACK_LIGHT} style={styles.key} />
          <KvText style={styles.bannerText}>{t('spherePage-private-trune')}</KvText>
        </View>
      )}
      <View style={[styles.frame, isPrivate && styles.private]}>
        {isUnread && (
          <View accessible role="img" aria-label={t('common-unread')} style={styles.unread} />
        )}
        {children}
      </View>
    </>
  );
}

/**
 * The unread dot is positioned absolutely and takes no room, so the content doesn't shift when a
 * post becomes read. The key is mirrored by its negative scale.
 */
const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_XS,
    marginBottom: 6,
    marginLeft: SPACING_M,
  },
  key: { transform: [{ scaleX: -1 }] },
  bannerText: { fontSize: 12, color: COLOR_BLACK_LIGHT },
  frame: { paddingTop: 12, paddingHorizontal: SPACING_M, backgroundColor: COLOR_WHITE_DEFAULT },
  private: { borderTopWidth: 1.5, borderBottomWidth: 1.5, borderColor: COLOR_GREY_NIGHT },
  unread: {
    position: 'absolute',
    top: 27,
    left: 2.5,
    width: 10,
    height: 10,
    borderRadius: 5,
    backgroundColor: COLOR_RED_BRIGHT,
  },
});
