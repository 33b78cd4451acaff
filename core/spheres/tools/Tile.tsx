/*
 * Draws one tool as a bordered button with an icon above a title. It holds no state of its own:
 * the caller says whether the tool is on or loading, and gets the press in either case.
 */
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import {
  COLOR_BLACK_LIGHT,
  COLOR_GREY_MEDIUM,
  COLOR_GREY_NIGHT,
  COLOR_WHITE_DEFAULT,
  SPACING_S,
} from '../../theme/theme';
import { type IconName, KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';

/**
 * Exported because the grid computes its columns and gaps from it.
 */
export const TILE_WIDTH = 100;
const ICON = 43;

type Props = {
  icon: IconName;
  title: string;
  sphereColor: string;
  /** A tool that is off is grey, and still answers a press. */
  enabled?: boolean;
  /**
   * Puts a spinner in place of the icon. The press isn't blocked meanwhile, so onPress must bear
   * being called again.
   */
  isLoading?: boolean;
  onPress: () => void;
};

export function Tile({ icon, title, sphereColor, enabled = true, isLoading, onPress }: Props) {
  // The title keeps this colour during a press; only the icon of an enabled tile turns to the
  // sphere's colour.
  const color = enabled ? COLOR_BLACK_LIGHT : COLOR_GREY_MEDIUM;
  return (
    <Pressable role="button" aria-busy={isLoading} onPress={onPress} style={styles.tile}>
      {({ pressed }) => (
        <>
          <View style={styles.icon}>
            {isLoading ? (
              <ActivityIndicator size="large" color={COLOR_GREY_NIGHT} />
            ) : (
              <KvIcon name={icon} size={ICON} color={enabled && pressed ? sphereColor : color} />
            )}
          </View>
          <KvText numberOfLines={2} style={[styles.title, { color }]}>
            {title}
          </KvText>
        </>
      )}
    </Pressable>
  );
}

/**
 * The icon's box has a fixed height, so the title stays in place when the spinner takes over. The
 * tile's own size is fixed too, which is why titles are held to two lines.
 */
const styles = StyleSheet.create({
  tile: {
    width: TILE_WIDTH,
    height: 110,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING_S,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: COLOR_GREY_MEDIUM,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  icon: { height: ICON, justifyContent: 'center' },
  title: { fontSize: 12, lineHeight: 16, textAlign: 'center' },
});
