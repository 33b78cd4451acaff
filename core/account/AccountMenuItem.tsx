/*
 * Defines what an account menu is made of and draws one row of it: a coloured stripe, an icon or
 * image, and a title on one line. The row doesn't know its route; the caller keeps that and passes
 * `onPress`.
 */
import { Image } from 'expo-image';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import {
  COLOR_GREY_NIGHT,
  COLOR_WHITE_DEFAULT,
  SPACING_INNER_TRUNE,
  SPACING_S,
} from '../theme/theme';
import { Touchable } from '../ui/buttons/Touchable';
import { type IconName, KvIcon } from '../ui/KvIcon';
import { KvText } from '../ui/KvText';

/** A row of an account menu, and the route it opens. */
export type AccountMenuEntry = {
  id: string;
  icon?: IconName;
  /** Drawn in place of the icon. */
  image?: number;
  title: string;
  routeName: string;
  params?: object;
  /**
   * Colours the stripe, the icon and the title.
   */
  color?: string;
  style?: StyleProp<ViewStyle>;
};

/**
 * Leaves out what only the menu needs, so the row can also be used where nothing is navigated to.
 */
type Props = {
  item: Omit<AccountMenuEntry, 'id' | 'routeName' | 'params'>;
  onPress: () => void;
};

export function AccountMenuItem({ item, onPress }: Props) {
  const { icon, image, title, color, style } = item;
  // The fallback is for the icon and title only. Without a colour the stripe is transparent, but
  // keeps its width, so all rows stay aligned.
  const tint = color ?? COLOR_GREY_NIGHT;
  return (
    <Touchable onPress={onPress} style={[styles.row, style]}>
      <View style={[styles.stripe, { backgroundColor: color }]} />
      {icon && <KvIcon name={icon} size={25} color={tint} />}
      {image && <Image source={image} style={styles.image} />}
      <KvText numberOfLines={1} style={[styles.title, { color: tint }]}>
        {title}
      </KvText>
    </Touchable>
  );
}

/**
 * `overflow` cuts the stripe to the row's rounded corners. The image has the icon's size of 25, so
 * titles start at the same place.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_S,
    height: 50,
    borderRadius: 6,
    overflow: 'hidden',
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  stripe: { width: SPACING_INNER_TRUNE, height: '100%' },
  image: { width: 25, height: 25 },
  title: { flex: 1, marginRight: SPACING_S, fontSize: 18 },
});
