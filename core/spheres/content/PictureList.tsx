import { useNavigation } from '@react-navigation/native';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { PictureAttachment } from '../../tables/trunes';
import { SPACING_S, SPACING_XS } from '../../theme/theme';
import { openRoute } from '../../ui/routes/openRoute';
import { PictureTile } from './PictureTile';

type Props = { pictures: PictureAttachment[]; isTalkBubble?: boolean };

const MOST_TILES = 4;
const GAP = 8;

/** The pictures of a post or a comment: two to a row, an odd last one on a row of its own. */
export function PictureList({ pictures, isTalkBubble = false }: Props) {
  const navigation = useNavigation();
  const window = useWindowDimensions();
  const width = isTalkBubble ? window.width / 2 : window.width - 2 * SPACING_S;
  const half = Math.floor((width - GAP) / 2);
  const shown = pictures.slice(0, MOST_TILES);

  const open = (initialIndex: number) => {
    const photos = pictures.map(({ id, path, large }) => ({ id, url: path || large || '' }));
    openRoute(navigation, 'Online', {
      screen: 'PhotoViewerModal',
      params: { photos, initialIndex },
    });
  };

  return (
    <View style={[styles.grid, { width }, !isTalkBubble && styles.ofPost]}>
      {shown.map(({ path, medium, large }, index) => {
        const isLast = index === shown.length - 1;
        const isWide = isLast && index % 2 === 0;
        return (
          <PictureTile
            // biome-ignore lint/suspicious/noArrayIndexKey: by its place, a tile is reused for the next post
            key={index}
            // The platform makes the reduced copy: a picture on its way has none.
            address={(!isWide && medium) || path || large || ''}
            number={index + 1}
            width={isWide ? width : half}
            height={shown.length > 1 ? half : undefined}
            more={isLast ? pictures.length - shown.length : 0}
            onPress={() => open(index)}
          />
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    rowGap: GAP,
    borderRadius: 8,
    overflow: 'hidden',
  },
  ofPost: { alignSelf: 'center', marginTop: SPACING_S, marginBottom: SPACING_XS },
});
