import { StyleSheet, View } from 'react-native';
import {
  COLOR_BLACK_DEFAULT,
  COLOR_RED_BRIGHT,
  COLOR_WHITE_DEFAULT,
  FONT_BOLD,
} from '../../theme/theme';
import { MaybeTouchable } from '../buttons/MaybeTouchable';
import { KvText } from '../KvText';
import { cappedCount } from '../NewsBadge';

type Props = {
  title?: string;
  wraps?: boolean;
  onPress?: () => void;
  hasBadge?: boolean;
  count?: number;
};

/** The letters that a small phone's header holds. */
const ONE_LINE = 28;

export function HeaderTitle({ title, wraps = false, onPress, hasBadge = false, count = 0 }: Props) {
  if (title === undefined) return null;
  const isWrapped = wraps && title.length > ONE_LINE;
  return (
    <MaybeTouchable onPress={onPress} style={styles.area}>
      <KvText
        role="heading"
        numberOfLines={isWrapped ? 2 : 1}
        adjustsFontSizeToFit
        minimumFontScale={0.75}
        style={[styles.title, isWrapped && styles.wrapped]}
      >
        {title}
      </KvText>
      {hasBadge && (
        <View style={styles.badge}>
          <KvText style={styles.count}>{cappedCount(count)}</KvText>
        </View>
      )}
    </MaybeTouchable>
  );
}

const styles = StyleSheet.create({
  area: {
    flex: 1,
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
  },
  title: { flexShrink: 1, fontSize: 18, color: COLOR_BLACK_DEFAULT },
  wrapped: { fontSize: 14, lineHeight: 18, textAlign: 'center' },
  badge: {
    minWidth: 20,
    height: 20,
    paddingHorizontal: 3,
    borderRadius: 10,
    marginLeft: 5,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: COLOR_RED_BRIGHT,
  },
  count: { color: COLOR_WHITE_DEFAULT, fontFamily: FONT_BOLD, fontSize: 12, textAlign: 'center' },
});
