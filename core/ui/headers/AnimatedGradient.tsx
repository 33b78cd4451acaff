import { LinearGradient } from 'expo-linear-gradient';
import { useEffect } from 'react';
import { Dimensions, StyleSheet } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { COLOR_WHITE_DEFAULT } from '../../theme/theme';

const WIDTH = Dimensions.get('window').width;

/** A light that runs along the bar under a header while its screen loads. */
export function AnimatedGradient({ color }: { color: string }) {
  const pass = useSharedValue(0);
  useEffect(() => {
    pass.set(withRepeat(withTiming(1, { duration: 1000, easing: Easing.inOut(Easing.ease) }), -1));
    return () => {
      cancelAnimation(pass);
      pass.set(0);
    };
  }, [pass]);
  const movement = useAnimatedStyle(() => ({
    transform: [{ translateX: interpolate(pass.get(), [0, 1], [-WIDTH, 2 * WIDTH]) }],
  }));
  return (
    <Animated.View style={[styles.light, movement]}>
      <LinearGradient
        colors={[color, COLOR_WHITE_DEFAULT, color]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 0 }}
        style={StyleSheet.absoluteFill}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  light: { position: 'absolute', top: 0, bottom: 0, left: 0, width: WIDTH },
});
