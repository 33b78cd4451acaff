import { type ReactNode, useRef, useState } from 'react';
import {
  ScrollView,
  type ScrollViewInstance,
  type StyleProp,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';

type Props = {
  pages: readonly { key: string; page: ReactNode }[];
  /** Draws the tabs above the pages. */
  renderBar: (current: number, select: (index: number) => void) => ReactNode;
  style?: StyleProp<ViewStyle>;
};

/** Pages side by side, turned by a swipe or by their tabs. */
export function Pager({ pages, renderBar, style }: Props) {
  const pager = useRef<ScrollViewInstance>(null);
  const [width, setWidth] = useState(useWindowDimensions().width);
  const [current, setCurrent] = useState(0);
  return (
    <View style={style} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width || width)}>
      {renderBar(current, (index) => pager.current?.scrollTo({ x: index * width }))}
      <ScrollView
        ref={pager}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        onScroll={({ nativeEvent }) => setCurrent(Math.round(nativeEvent.contentOffset.x / width))}
        scrollEventThrottle={50}
      >
        {pages.map(({ key, page }) => (
          <View key={key} style={{ width, flexGrow: 1, maxHeight: '100%' }}>
            {page}
          </View>
        ))}
      </ScrollView>
    </View>
  );
}
