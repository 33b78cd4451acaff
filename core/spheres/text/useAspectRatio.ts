import type { ImageLoadEventData } from 'expo-image';
import { useState } from 'react';

/** A strip of a picture mustn't become a card without end. */
const TALLEST = 1 / 4;

const known = new Map<string, number>();

export function toAspectRatio(width: number, height: number): number | undefined {
  return width > 0 && height > 0 ? Math.max(width / height, TALLEST) : undefined;
}

/** A picture's width by its height once it has loaded, and at once whenever it is drawn again. */
export function useAspectRatio(address: string) {
  const [measured, setMeasured] = useState<{ address: string; ratio: number }>();
  const onLoad = ({ source: { width, height } }: ImageLoadEventData) => {
    const ratio = known.get(address) ?? toAspectRatio(width, height) ?? 1;
    known.set(address, ratio);
    setMeasured({ address, ratio });
  };
  return {
    aspectRatio: measured?.address === address ? measured.ratio : known.get(address),
    onLoad,
  };
}
