/*
 * Lays out a row of the box from left to right: an optional lead, the icon with its badge, the
 * title over a subtitle, then progress and spinner. The callers decide what a row means; here it
 * is settled when it can be pressed. Being busy and having no handler both disable it.
 */
import type { ReactNode } from 'react';
import {
  ActivityIndicator,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import {
  COLOR_BLACK_LIGHT,
  COLOR_GREY_NIGHT,
  COLOR_GREY_SEPARATOR,
  COLOR_WHITE_DEFAULT,
  SPACING_M,
  SPACING_S,
} from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';

type Props = {
  title: string;
  /**
   * Undefined and an empty string both leave the line out, and the label for screen readers is
   * then the title alone.
   */
  subtitle?: string;
  icon: string;
  iconColor?: string;
  /**
   * The icon's column is 34 wide, so a larger icon would reach beyond it.
   */
  iconSize?: number;
  /** At the lower left of the icon. */
  badge?: { icon: string; color: string; isLarge?: boolean };
  /** Stands before the icon. */
  lead?: ReactNode;
  /** What screen readers say, where the title isn't enough. */
  label?: string;
  /**
   * Shows the spinner without a percentage, for work whose extent isn't known.
   */
  isBusy?: boolean;
  /** In percent. A row that has one is busy. */
  progress?: number;
  /**
   * Without it the row stays visible at full strength as far as this code goes, but is disabled.
   */
  onPress?: () => void;
  /**
   * Applied after the row's own style, so it can override single values such as `minHeight`.
   */
  style?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
};

/** What all rows of a box look like. */
export function BoxRow(props: Props) {
  const { title, subtitle, icon, iconColor = COLOR_GREY_NIGHT, iconSize = 27, badge } = props;
  const { lead, label, progress, onPress, style, titleStyle } = props;
  // Compared with undefined because 0 is a valid progress: a download that has just begun shows
  // "0%" and blocks the row, which a plain truth test would miss.
  const isBusy = props.isBusy || progress !== undefined;
  return (
    <Touchable
      aria-label={label ?? (subtitle ? `${title}, ${subtitle}` : title)}
      testID={`entry ${title}`}
      aria-busy={isBusy}
      disabled={isBusy || !onPress}
      onPress={onPress}
      style={[styles.row, style]}
    >
      {lead}
      <View style={styles.icon}>
        <KvIcon name={icon} size={iconSize} color={iconColor} />
        {badge && (
          <View
            style={[
              styles.badge,
              badge.isLarge && styles.largeBadge,
              { backgroundColor: badge.color },
            ]}
          >
            <KvIcon name={badge.icon} size={badge.isLarge ? 12 : 10} color={COLOR_WHITE_DEFAULT} />
          </View>
        )}
      </View>
      <View style={styles.texts}>
        <KvText numberOfLines={1} ellipsizeMode="middle" style={titleStyle}>
          {title}
        </KvText>
        {!!subtitle && <KvText style={styles.small}>{subtitle}</KvText>}
      </View>
      {progress !== undefined && <KvText style={styles.small}>{progress}%</KvText>}
      {isBusy && <ActivityIndicator color={COLOR_GREY_NIGHT} />}
    </Touchable>
  );
}

/**
 * The badge hangs over the lower left corner of the icon by its negative offsets. `largeBadge` is
 * applied after `badge` and replaces only left, width and height, so the bottom offset stays at
 * -4.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_S,
    minHeight: 56,
    paddingHorizontal: SPACING_M,
    borderBottomWidth: 1,
    borderBottomColor: COLOR_GREY_SEPARATOR,
  },
  icon: { width: 34, alignItems: 'center' },
  badge: {
    position: 'absolute',
    left: -3,
    bottom: -4,
    width: 16,
    height: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    outlineWidth: 1,
    outlineStyle: 'solid',
    outlineColor: COLOR_WHITE_DEFAULT,
  },
  largeBadge: { left: -5, width: 20, height: 20 },
  texts: { flex: 1, gap: 2, marginLeft: 5 },
  small: { fontSize: 12, color: COLOR_BLACK_LIGHT },
});
