import { Image, type ImageSource } from 'expo-image';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  COLOR_BLACK_LIGHT,
  COLOR_GREY_LIGHT,
  FONT_REGULAR,
  SPACING_INNER_TRUNE,
  SPACING_S,
  SPACING_XS,
} from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvText } from '../../ui/KvText';

type Props = {
  title?: string;
  description?: string;
  picture?: ImageSource;
  /** Stands in the picture's place where there is none. */
  icon?: ReactNode;
  /** What screen readers say while it has no texts. */
  label?: string;
  onPress: () => void;
};

const LINE = 17;
/** Room for the longest texts from the start: nothing moves when they arrive. */
const SIDE = 4 * LINE + SPACING_XS;

/** A page or an article in short. */
export function PreviewRow({ title, description, picture, icon, label, onPress }: Props) {
  const [failedAddress, setFailedAddress] = useState<string>();
  return (
    <Touchable
      accessibilityRole="link"
      aria-label={title || description ? undefined : label}
      onPress={onPress}
      style={styles.row}
    >
      {picture && picture.uri !== failedAddress ? (
        <Image
          source={picture}
          recyclingKey={picture.uri}
          contentFit="cover"
          accessible={false}
          onError={() => setFailedAddress(picture.uri)}
          style={styles.square}
        />
      ) : (
        icon && <View style={styles.square}>{icon}</View>
      )}
      <View style={styles.texts}>
        {!!title && (
          <KvText numberOfLines={2} style={styles.text}>
            {title}
          </KvText>
        )}
        {!!description && (
          <KvText numberOfLines={2} style={[styles.text, styles.description]}>
            {description}
          </KvText>
        )}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: SPACING_INNER_TRUNE,
    marginTop: SPACING_INNER_TRUNE,
    padding: SPACING_INNER_TRUNE,
    borderRadius: SPACING_S,
    backgroundColor: COLOR_GREY_LIGHT,
  },
  square: {
    width: SIDE,
    height: SIDE,
    borderRadius: 4,
    alignItems: 'center',
    justifyContent: 'center',
  },
  texts: { flex: 1, minHeight: SIDE, gap: SPACING_XS, justifyContent: 'space-evenly' },
  text: { fontSize: 14, lineHeight: LINE, color: COLOR_BLACK_LIGHT },
  description: { fontFamily: FONT_REGULAR },
});
