import Animated, { interpolate, type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { type IconName, KvIcon } from '../KvIcon';

/** A glyph that turns from the first angle to the second while its accordion opens. */
export type TurningGlyph = { progress: SharedValue<number>; angles: [string, string] };

type Props = TurningGlyph & { name: IconName; size?: number; color?: string };

export function AccordionChevron({ progress, angles, ...icon }: Props) {
  const closed = Number.parseFloat(angles[0]);
  const open = Number.parseFloat(angles[1]);
  const turned = useAnimatedStyle(() => ({
    transform: [{ rotate: `${interpolate(progress.get(), [0, 1], [closed, open])}rad` }],
  }));
  return (
    <Animated.View style={turned}>
      <KvIcon {...icon} />
    </Animated.View>
  );
}

/** What each accordion control is given. */
export type AccordionControl = {
  isOpen: boolean;
  onPress: () => void;
  chevron: TurningGlyph;
  disabled: boolean;
};
