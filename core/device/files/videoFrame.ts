import type { ImageProps } from 'expo-image';
import { createVideoPlayer } from 'expo-video';

export type VideoFrame = ImageProps['source'];

/** A video's first picture. It fails when the video can't be read. */
export async function drawVideoFrame(address: string): Promise<VideoFrame> {
  const player = createVideoPlayer(null);
  try {
    await player.replaceAsync(address);
    const [frame] = await player.generateThumbnailsAsync(0, { maxWidth: 480, maxHeight: 480 });
    return frame;
  } finally {
    player.release();
  }
}
