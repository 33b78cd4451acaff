import { useEffect, useState } from 'react';
import { readableAddress } from '../../device/files/pickedCopies';
import { drawVideoFrame, type VideoFrame } from '../../device/files/videoFrame';

/** The `source` of a picture that stands for a video; none until it is drawn, or when it can't be. */
export function useVideoFrame(address: string | undefined): VideoFrame {
  const [drawn, setDrawn] = useState<{ address: string; frame: VideoFrame }>();
  useEffect(() => {
    if (!address) return;
    let isWanted = true;
    Promise.resolve(readableAddress(address))
      .then(drawVideoFrame)
      .then((frame) => isWanted && setDrawn({ address, frame }))
      .catch(() => {});
    return () => {
      isWanted = false;
    };
  }, [address]);
  return drawn?.address === address ? drawn?.frame : undefined;
}
