import type { ImageStyle } from 'expo-image';
import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import defaultPicture from '../../assets/avatar-m.png';
import { COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { usePictureSource } from '../links/usePictureSource';
import { RemoteImage } from '../media/RemoteImage';

type Props = {
  width?: number;
  /** One address, or the pictures of several people, of which the first three are drawn. */
  avatar?: string | null | readonly (string | null | undefined)[];
  style?: StyleProp<ViewStyle>;
  color_hexa?: string;
  border?: { borderWidth: number; borderColor: string };
};

/** A round picture of a person, a sphere or a discussion. */
export function Avatar({
  width = 20,
  avatar,
  style,
  color_hexa = COLOR_WHITE_DEFAULT,
  border,
}: Props) {
  const diameter = width + 2 * (border?.borderWidth ?? 0);
  const pictures = typeof avatar === 'string' ? [avatar] : (avatar ?? []);
  const [first, second, third] = pictures;
  const half = width / 2 - 1;
  return (
    <View
      style={[
        style,
        styles.circle,
        border,
        {
          width: diameter,
          height: diameter,
          borderRadius: diameter / 2,
          backgroundColor: color_hexa,
        },
      ]}
    >
      {pictures.length > 1 ? (
        <>
          <Picture address={first} style={{ width: half, height: width }} />
          <View style={[styles.column, { width: half, height: width }]}>
            <Picture
              address={second}
              style={{ width: half, height: pictures.length > 2 ? half : width }}
            />
            {pictures.length > 2 && (
              <Picture address={third} style={{ width: half, height: half }} />
            )}
          </View>
        </>
      ) : (
        <Picture address={first} style={{ width, height: width }} />
      )}
    </View>
  );
}

/** Most avatars are public, and headers make a long list slow in a browser: the token comes second. */
function Picture({ address, style }: { address?: string | null; style: ImageStyle }) {
  const source = usePictureSource(address);
  const [refused, setRefused] = useState<typeof address>();
  const isPrivate = Boolean(address) && refused === address;
  return (
    <RemoteImage
      key={String(isPrivate)}
      source={(isPrivate ? source : source?.uri) ?? defaultPicture}
      onError={() => setRefused(address)}
      placeholder={defaultPicture}
      placeholderContentFit="cover"
      contentFit="cover"
      recyclingKey={address || undefined}
      accessible={false}
      style={style}
    />
  );
}

const styles = StyleSheet.create({
  circle: { flexDirection: 'row', justifyContent: 'space-between', overflow: 'hidden' },
  column: { justifyContent: 'space-between' },
});
