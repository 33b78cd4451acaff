/*
 * Draws a row of pictures that is swiped page by page, with a dot for each picture below. The
 * scroll position is the source of truth: follow turns it into the current index, which marks the
 * dot and tells the timer where to go next. The timer itself just scrolls the list and leaves the
 * index to follow, so swipes and autoplay take the same path.
 */
import { useNavigation } from '@react-navigation/native';
import { Image } from 'expo-image';
import { type ComponentRef, useRef, useState } from 'react';
import {
  FlatList,
  type NativeScrollEvent,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { listOf } from '../../../tables/entityTable';
import { COLOR_BLACK_DEFAULT, SPACING_S } from '../../../theme/theme';
import { useInterval } from '../../../ui/hooks/useInterval';
import { usePictureSource } from '../../../ui/links/usePictureSource';
import type { WidgetProps } from '../types';
import { WidgetContainer } from '../WidgetContainer';
import { LinkedPicture } from './LinkedPicture';

type CarouselImage = { src?: string; optional_url?: string };
type CarouselWidgetData = { autoplay?: string; images?: CarouselImage[] };

const PERIOD = 5000;

/** A picture may be shown twice. */
const keyOf = ({ src }: CarouselImage, position: number) => `${src} ${position}`;

export function WidgetImageCarousel({ data, orgId }: WidgetProps<CarouselWidgetData>) {
  const images = listOf(data.images);
  const navigation = useNavigation();
  // One page, one item and one autoplay step are all this wide. If they differed, the offsets from
  // getItemLayout and the index computed in follow would no longer match what is on screen.
  const { width } = useWindowDimensions();
  const list = useRef<ComponentRef<typeof FlatList<CarouselImage>>>(null);
  // A ref and not state: the timer needs the latest value, and a change has nothing to redraw.
  const isDragged = useRef(false);
  const [current, setCurrent] = useState(0);

  useInterval(() => {
    // Other values of autoplay leave the pictures still. It also pauses under a finger and while
    // another screen has the focus.
    if (data.autoplay !== 'carousel' || isDragged.current || !navigation.isFocused()) return;
    // The remainder leads from the last picture back to the first: with three pictures and current
    // at 2, (2 + 1) % 3 is 0. Without pictures no list is mounted, so the optional call skips the
    // division by zero.
    list.current?.scrollToOffset({ offset: ((current + 1) % images.length) * width });
  }, PERIOD);

  // Ignores the middle between two pages, so the dot doesn't flicker there. At a width of 400, an
  // offset of 580 is position 1.45, which is 0.45 from page 1 and changes nothing; 660 is 1.65,
  // just 0.35 from page 2, and selects it.
  const follow = ({ contentOffset }: NativeScrollEvent) => {
    const position = contentOffset.x / width;
    const nearest = Math.round(position);
    if (Math.abs(nearest - position) <= 0.4) setCurrent(nearest);
  };

  if (images.length === 0) return null;
  return (
    <WidgetContainer>
      <FlatList
        ref={list}
        testID="carousel"
        data={images}
        keyExtractor={keyOf}
        renderItem={({ item }) => <ImageItem item={item} orgId={orgId} width={width} />}
        getItemLayout={(_, index) => ({ index, length: width, offset: index * width })}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        initialNumToRender={1}
        maxToRenderPerBatch={1}
        windowSize={2}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => follow(nativeEvent)}
        onScrollBeginDrag={() => {
          isDragged.current = true;
        }}
        onScrollEndDrag={() => {
          isDragged.current = false;
        }}
      />
      <View
        accessible
        role="img"
        aria-label={`${current + 1} / ${images.length}`}
        style={styles.dots}
      >
        {images.map((image, position) => (
          <View
            key={keyOf(image, position)}
            style={[styles.dot, position === current && styles.current]}
          />
        ))}
      </View>
    </WidgetContainer>
  );
}

/**
 * The height follows from the width at 3:2, so 390 gives 260, and it is known before the picture
 * loads. The image itself is hidden from screen readers, as the surrounding LinkedPicture carries
 * the label.
 */
function ImageItem({ item, orgId, width }: { item: CarouselImage; orgId: number; width: number }) {
  const source = usePictureSource(item.src);
  return (
    <LinkedPicture link={item.optional_url} orgId={orgId} activeOpacity={1}>
      <Image
        source={source}
        accessible={false}
        contentFit="contain"
        style={{ width, height: Math.round(width / 1.5) }}
      />
    </LinkedPicture>
  );
}

const styles = StyleSheet.create({
  dots: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: SPACING_S,
    padding: SPACING_S,
  },
  dot: { width: 10, height: 10, borderRadius: 5, borderWidth: 1, borderColor: COLOR_BLACK_DEFAULT },
  current: { backgroundColor: COLOR_BLACK_DEFAULT },
});
