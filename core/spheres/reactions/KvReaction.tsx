import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { CustomComponentsKeys } from '../../config/CustomComponentsProvider';
import type { ReactionType } from '../../tables/reactions';
import { COLOR_GREY_NIGHT, COLOR_RED_BRIGHT, COLOR_YELLOW_DEFAULT } from '../../theme/theme';
import { KvIcon } from '../../ui/KvIcon';
import { withComponentOverride } from '../../ui/withComponentOverride';

const MAP_REACTIONS_ICON_COLOR: Record<string, { icon: string; color: string }> = {
  LIKE: { icon: 'like', color: COLOR_YELLOW_DEFAULT },
  DISLIKE: { icon: 'dislike', color: COLOR_RED_BRIGHT },
};

type Props = {
  type: ReactionType;
  size?: number;
  selected?: boolean;
  inactiveColor?: string;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
};

/** Selected, it is a coloured disc whose cut-out thumb shows the black behind it. */
function Reaction({
  type,
  size = 25,
  selected = true,
  inactiveColor = COLOR_GREY_NIGHT,
  onPress,
  style,
}: Props) {
  const look = MAP_REACTIONS_ICON_COLOR[type.toUpperCase()];
  if (!look) return null;
  return (
    <View style={style}>
      {selected && <View style={styles.behind} />}
      <KvIcon
        name={selected ? `${look.icon}-full` : look.icon}
        size={size}
        color={selected ? look.color : inactiveColor}
        onPress={onPress}
      />
    </View>
  );
}
Reaction.displayName = CustomComponentsKeys.KvReaction;

export const KvReaction = withComponentOverride(Reaction);

const styles = StyleSheet.create({
  behind: { position: 'absolute', inset: 2.5, borderRadius: 999, backgroundColor: 'black' },
});
