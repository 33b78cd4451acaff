/*
 * Shows one banner at a time above the rest of the app. A parent obtains `show` through the ref,
 * in the shape that `DropDownHolder.setDropDown` accepts. Each call replaces the state with a
 * numbered copy of the banner, and the number serves as the key of `BannerStrip`, which handles
 * the speaking, the sliding and the timing. A strip ends by its timeout or by a press, both
 * through `onClose`.
 */
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  SlideInDown,
  SlideInUp,
  SlideOutDown,
  SlideOutUp,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { OverEverything } from '../../device/views/OverEverything';
import { COLOR_WHITE_DEFAULT, FONT_REGULAR, SPACING_M, SPACING_XXS } from '../../theme/theme';
import { Touchable } from '../buttons/Touchable';
import { useSpokenLine } from '../hooks/useSpokenLine';
import { useTimeout } from '../hooks/useTimeout';
import { KvText } from '../KvText';
import type { Banner, DropDown } from './DropDownHolder';

/**
 * Milliseconds for banners that bring no duration, such as those of `showSuccessMessage`; error
 * banners bring 7000 by default.
 */
const USUAL_DURATION = 4000;

type Shown = Banner & { id: number };

/** Where the banners of `DropDownHolder` appear. A new one takes the place of the one shown. */
export function DropDownHost({ ref }: { ref?: Ref<DropDown> }) {
  const [banner, setBanner] = useState<Shown>();
  // Kept in a ref because counting must survive renders without causing one.
  const lastId = useRef(0);

  useImperativeHandle(ref, () => ({
    show(next) {
      lastId.current += 1;
      // A fresh number even for an identical banner, so its strip is mounted anew, slides in again
      // and gets its full time.
      setBanner({ ...next, id: lastId.current });
    },
  }));

  // A banner's time may run out just as the next one has taken its place.
  const close = (closed: Shown) => setBanner((shown) => (shown === closed ? undefined : shown));

  // The layer stays while a banner slides away, and takes no touches of its own.
  return (
    <OverEverything>
      <View style={styles.layer} pointerEvents="box-none">
        {banner && <BannerStrip key={banner.id} banner={banner} onClose={() => close(banner)} />}
      </View>
    </OverEverything>
  );
}

/**
 * Mounted once per banner, so its timeout belongs to that banner alone.
 */
function BannerStrip({ banner, onClose }: { banner: Shown; onClose: () => void }) {
  const { message, description, backgroundColor, textColor = COLOR_WHITE_DEFAULT } = banner;
  const insets = useSafeAreaInsets();
  const isAtTop = banner.position === 'top';
  // The background reaches the screen's edge, and the inset keeps the texts clear of the system's
  // bars.
  const place = isAtTop
    ? { top: 0, paddingTop: insets.top }
    : { bottom: 0, paddingBottom: insets.bottom };
  // Trimming removes the joining space when one of the two texts is empty.
  const spoken = useSpokenLine(`${message} ${description}`.trim(), { isUrgent: true });
  useTimeout(onClose, banner.duration ?? USUAL_DURATION);

  return (
    <Animated.View
      {...spoken}
      entering={isAtTop ? SlideInUp : SlideInDown}
      exiting={isAtTop ? SlideOutUp : SlideOutDown}
      style={[styles.strip, place, { backgroundColor }]}
    >
      <Touchable activeOpacity={1} onPress={onClose} style={styles.texts}>
        {message !== '' && (
          <KvText style={[styles.message, { color: textColor }]}>{message}</KvText>
        )}
        {description !== '' && (
          <KvText style={[styles.description, { color: textColor }]}>{description}</KvText>
        )}
      </Touchable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 300 },
  strip: { position: 'absolute', left: 0, right: 0 },
  texts: { minHeight: 56, justifyContent: 'center', padding: SPACING_M },
  message: { fontSize: 16, lineHeight: 20 },
  description: { fontFamily: FONT_REGULAR, lineHeight: 20, marginTop: SPACING_XXS },
});
