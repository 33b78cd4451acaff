import { Image } from 'expo-image';
import { useState } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { useWhenConnected } from '../../store/reachability';
import { usePictureSource } from '../links/usePictureSource';
import { usePictureSize } from './usePictureSize';

type Props = {
  uri: string;
  /** What becomes of a picture narrower than the window: enlarged, or at its own height. */
  whenNarrow?: 'enlarge' | 'centre' | 'crop';
};

/** A picture across the window. It takes no room until its proportions are known. */
export function Banner({ uri, whenNarrow = 'enlarge' }: Props) {
  const window = useWindowDimensions();
  const source = usePictureSource(uri);
  const { size, onLoad } = usePictureSize(uri);
  const [failed, setFailed] = useState<object>();
  useWhenConnected(() => setFailed(undefined));
  if (!source || failed === source) return null;

  const widest =
    whenNarrow === 'enlarge' || !size ? window.width : Math.min(window.width, size.width);
  return (
    <Image
      source={source}
      accessible={false}
      contentFit={size && whenNarrow === 'centre' ? 'contain' : 'cover'}
      onLoad={onLoad}
      onError={() => setFailed(source)}
      style={size ? { height: (widest * size.height) / size.width } : styles.unmeasured}
    />
  );
}

// A view without a size loads nothing.
const styles = StyleSheet.create({ unmeasured: { height: 1, opacity: 0 } });
