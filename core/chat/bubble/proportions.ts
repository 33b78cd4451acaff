import { useState } from 'react';
import { closeWithSession } from '../../session/sessionClosers';

type Size = { width?: number; height?: number };

/** By address, height over width: a bubble that comes back has its height before its picture. */
const known = new Map<string, number>();
closeWithSession(() => known.clear());

/** A picture that others make a thousand times as high as wide must not fill the chat. */
const TALLEST = 3;

const ratioOf = ({ width = 0, height = 0 }: Size = {}) =>
  width > 0 && height > 0 ? Math.min(height / width, TALLEST) : undefined;

/** An uploaded picture looks as it did on this phone. */
export function passProportionsOn(from: string, to: string) {
  const ratio = known.get(from);
  if (ratio) known.set(to, ratio);
}

/** The picture's height over its width, once that is known, and the `onLoad` that learns it. */
export function useProportions(address: string, picked?: Size) {
  const [learnt, setLearnt] = useState<{ address: string; ratio: number }>();
  const onLoad = ({ source }: { source: Size }) => {
    const ratio = ratioOf(source);
    if (!ratio || ratio === known.get(address)) return;
    known.set(address, ratio);
    setLearnt({ address, ratio });
  };
  const ratio = learnt?.address === address ? learnt.ratio : known.get(address);
  return { ratio: ratio ?? ratioOf(picked), onLoad };
}
