import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import type { ReactionType } from '../../tables/reactions';
import { COLOR_GREY_NIGHT, COLOR_WHITE_DEFAULT, SPACING_L } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvText } from '../../ui/KvText';
import { KvReaction } from './KvReaction';

type Props = {
  allowedReactions: ReactionType[];
  /** Makes the press handler of a kind. */
  updateReaction: (type: ReactionType) => () => void;
  myReaction?: ReactionType | '';
  /** In place of the room above and below. */
  containerStyle?: StyleProp<ViewStyle>;
  fontSize?: number;
  color?: string;
};

export function ReactionsButtons({
  allowedReactions,
  updateReaction,
  myReaction,
  containerStyle,
  fontSize = 18,
  color = COLOR_GREY_NIGHT,
}: Props) {
  const { t } = useTranslationContext();
  return (
    <View style={[styles.row, containerStyle ?? styles.room]}>
      {allowedReactions.map((type) => (
        <Touchable
          key={type}
          aria-selected={myReaction === type}
          onPress={updateReaction(type)}
          style={styles.button}
        >
          <KvReaction
            type={type}
            size={fontSize + 1}
            selected={myReaction === type}
            inactiveColor={color}
          />
          <KvText style={{ fontSize, color }}>{t(type.toLowerCase())}</KvText>
        </Touchable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', columnGap: SPACING_L, backgroundColor: COLOR_WHITE_DEFAULT },
  room: { paddingVertical: 12 },
  button: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44 },
});
