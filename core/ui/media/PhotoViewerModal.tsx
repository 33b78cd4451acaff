import { useState } from 'react';
import { FlatList, type ScrollEvent, useWindowDimensions } from 'react-native';
import type { ScreenProps } from '../routes/useClosing';
import { type Photo, PhotoViewerItem } from './PhotoViewerItem';
import { ViewerFrame } from './ViewerFrame';

export type PhotoViewerRouteParams = { photos: readonly Photo[]; initialIndex: number };

/** Further from a page than this, the counter keeps its number. */
const NEAR = 0.4;

export function PhotoViewerModal({ route }: ScreenProps<PhotoViewerRouteParams>) {
  const { photos, initialIndex } = route.params;
  const window = useWindowDimensions();
  const { width } = window;
  const [height, setHeight] = useState(window.height);
  const existing = (page: number) => Math.max(0, Math.min(page, photos.length - 1));
  const [index, setIndex] = useState(existing(initialIndex));
  const [zoomedIndex, setZoomedIndex] = useState<number>();
  const isZoomed = zoomedIndex === index;

  const follow = ({ nativeEvent }: ScrollEvent) => {
    const exact = nativeEvent.contentOffset.x / width;
    const nearest = existing(Math.round(exact));
    if (nearest === index || Math.abs(nearest - exact) > NEAR) return;
    setIndex(nearest);
    setZoomedIndex(undefined);
  };

  return (
    <ViewerFrame counter={photos.length > 0 ? `${index + 1} / ${photos.length}` : undefined}>
      <FlatList
        data={photos}
        renderItem={({ item, index: page }) => (
          <PhotoViewerItem
            item={item}
            width={width}
            height={height}
            isZoomed={page === zoomedIndex}
            onZoom={(isIn) => setZoomedIndex(isIn ? page : undefined)}
          />
        )}
        keyExtractor={({ id = 0 }, page) => `${id} ${page}`}
        getItemLayout={(_, page) => ({ index: page, length: width, offset: page * width })}
        initialScrollIndex={existing(initialIndex)}
        horizontal
        pagingEnabled
        scrollEnabled={!isZoomed}
        bounces={false}
        showsHorizontalScrollIndicator={false}
        initialNumToRender={1}
        maxToRenderPerBatch={1}
        windowSize={3}
        scrollEventThrottle={16}
        onScroll={follow}
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      />
    </ViewerFrame>
  );
}
