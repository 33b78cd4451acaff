import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import {
  COLOR_BLUE_DEFAULT,
  COLOR_GREY_NIGHT,
  COLOR_INDIGO_PUBLIC,
  COLOR_WHITE_DEFAULT,
  COLOR_YELLOW_BRIGHT,
} from '../theme/theme';
import { type IconName, KvIcon } from '../ui/KvIcon';
import type { SphereLabel } from './sphereType';

type Look = {
  icon: IconName;
  /** What the icon's size adds to half the badge's. */
  growth?: number;
  disc?: string;
  color?: string;
  nudge?: ViewStyle;
};

const LOOKS: Record<Exclude<SphereLabel, ''>, Look> = {
  public: { icon: 'public', disc: COLOR_WHITE_DEFAULT, color: COLOR_INDIGO_PUBLIC },
  communication: { icon: 'bid', disc: COLOR_BLUE_DEFAULT },
  open: { icon: 'open-sphere', growth: 1, nudge: { right: 0.7 } },
  allowVisitors: {
    icon: 'visitor',
    disc: COLOR_YELLOW_BRIGHT,
    color: COLOR_GREY_NIGHT,
    nudge: { top: 0.5, left: 0.5 },
  },
  global: { icon: 'group', nudge: { bottom: 0.2 } },
};

type Props = { type: Exclude<SphereLabel, ''>; dimension?: number; style?: StyleProp<ViewStyle> };

/** The small round badge that tells the kind of a sphere. */
export function SphereType({ type, dimension = 50, style }: Props) {
  const { icon, growth = 2, disc = COLOR_GREY_NIGHT, color = COLOR_WHITE_DEFAULT } = LOOKS[type];
  const size = type === 'public' ? dimension - 2 : dimension / 2 + growth;
  return (
    <View
      style={[
        styles.badge,
        { width: dimension, height: dimension, borderRadius: dimension / 2, backgroundColor: disc },
        style,
      ]}
    >
      <View style={LOOKS[type].nudge}>
        <KvIcon name={icon} size={size} color={color} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    right: -5,
    bottom: -5,
    zIndex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: COLOR_WHITE_DEFAULT,
  },
});
