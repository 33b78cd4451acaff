import { useEffect, useState } from 'react';
import { readableAddress } from '../../device/files/pickedCopies';
import { drawVideoFrame, type VideoFrame } from '../../device/files/videoFrame';

/** `frame` is the `source` of a picture that stands for a video; none until it is drawn, or when it can't be. */
export function useVideoFrame(address: string | undefined) {
  const [drawn, setDrawn] = useState<{ address: string; frame: VideoFrame }>();
  useEffect(() => {
    if (!address) return;
    let isWanted = true;
    Promise.resolve(readableAddress(address))
      .then(drawVideoFrame)
      .catch(() => undefined)
      .then((frame) => isWanted && setDrawn({ address, frame }));
    return () => {
      isWanted = false;
    };
  }, [address]);
  const hasEnded = drawn?.address === address;
  return { frame: hasEnded ? drawn?.frame : undefined, isDrawing: !!address && !hasEnded };
}
