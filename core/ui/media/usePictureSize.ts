import type { ImageLoadEventData } from 'expo-image';
import { useState } from 'react';

type Size = { width: number; height: number };

const known = new Map<string, Size>();

/** A picture's size in pixels once it has loaded, and at once whenever it is drawn again. */
export function usePictureSize(address: string) {
  const [measured, setMeasured] = useState<{ address: string; size: Size }>();
  const onLoad = ({ source: { width, height } }: ImageLoadEventData) => {
    const size = known.get(address) ?? { width: width || 1, height: height || 1 };
    known.set(address, size);
    setMeasured({ address, size });
  };
  return { size: measured?.address === address ? measured.size : known.get(address), onLoad };
}
