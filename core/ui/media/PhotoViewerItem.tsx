import { Image } from 'expo-image';
import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View, type ViewStyle } from 'react-native';
import {
  GestureDetector,
  useCompetingGestures,
  usePanGesture,
  usePinchGesture,
  useTapGesture,
} from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { baseStyles, COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { usePictureSource } from '../links/usePictureSource';

export type Photo = { id?: number | string; url: string };

type Props = {
  item: Photo;
  width: number;
  height: number;
  /** The pager knows it: it holds still meanwhile, and ends the zoom of a photo left behind. */
  isZoomed: boolean;
  onZoom: (isZoomed: boolean) => void;
};

const DOUBLE_TAP_SCALE = 2;
const SPRING = { duration: 200, dampingRatio: 1 };

function within(value: number, limit: number) {
  'worklet';
  return Math.max(-limit, Math.min(value, limit));
}

export function PhotoViewerItem({ item, width, height, isZoomed, onZoom }: Props) {
  const { t } = useTranslationContext();
  const source = usePictureSource(item.url);
  const [hasEnded, setHasEnded] = useState(false);
  const scale = useSharedValue(1);
  // In points of the photo before it is scaled.
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  const start = useSharedValue({ scale: 1, x: 0, y: 0 });

  useEffect(() => {
    if (isZoomed) return;
    scale.set(withSpring(1, SPRING));
    x.set(withSpring(0, SPRING));
    y.set(withSpring(0, SPRING));
  }, [isZoomed, scale, x, y]);

  // A browser keeps the swipe for its paging, and not the pinch. The picture says so as well: a
  // gesture that is switched off hands every touch of its view back.
  const touchAction = isZoomed ? 'none' : 'pan-x';
  const begin = () => {
    'worklet';
    start.set({ scale: scale.get(), x: x.get(), y: y.get() });
  };

  const pinch = usePinchGesture({
    // @ts-expect-error The library reads it, but its types lack it.
    touchAction,
    onActivate: () => {
      'worklet';
      begin();
      scheduleOnRN(onZoom, true);
    },
    onUpdate: (event) => {
      'worklet';
      scale.set(start.get().scale * event.scale);
    },
    onDeactivate: () => {
      'worklet';
      if (scale.get() > 1) return;
      scale.set(withSpring(1, SPRING));
      scheduleOnRN(onZoom, false);
    },
  });

  const doubleTap = useTapGesture({
    // @ts-expect-error The library reads it, but its types lack it.
    touchAction,
    numberOfTaps: 2,
    maxDuration: 250,
    maxDistance: 100,
    onActivate: () => {
      'worklet';
      if (!isZoomed) scale.set(withSpring(DOUBLE_TAP_SCALE, SPRING));
      scheduleOnRN(onZoom, !isZoomed);
    },
  });

  const pan = usePanGesture({
    // @ts-expect-error The library reads it, but its types lack it.
    touchAction,
    enabled: isZoomed,
    maxPointers: 1,
    onActivate: begin,
    onUpdate: ({ translationX, translationY }) => {
      'worklet';
      x.set(start.get().x + translationX / scale.get());
      y.set(start.get().y + translationY / scale.get());
    },
    onDeactivate: () => {
      'worklet';
      x.set(withSpring(within(x.get(), width / 2), SPRING));
      y.set(withSpring(within(y.get(), height / 4), SPRING));
    },
  });

  const gesture = useCompetingGestures(pinch, doubleTap, pan);
  const zoom = useAnimatedStyle(() => ({
    transform: [{ scale: scale.get() }, { translateX: x.get() }, { translateY: y.get() }],
  }));

  return (
    <GestureDetector gesture={gesture}>
      <View collapsable={false} style={[styles.page, { width, height }]}>
        {source && !hasEnded && (
          <ActivityIndicator color={COLOR_WHITE_DEFAULT} style={StyleSheet.absoluteFill} />
        )}
        <Animated.View style={[baseStyles.flex1, { touchAction } as ViewStyle, zoom]}>
          <Image
            source={source}
            accessible
            alt={t('photo')}
            contentFit="contain"
            draggable={false}
            onLoad={() => setHasEnded(true)}
            onError={() => setHasEnded(true)}
            style={baseStyles.flex1}
          />
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({ page: { overflow: 'hidden' } });
