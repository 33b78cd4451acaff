import type { ImageProps } from 'expo-image';
import { createVideoPlayer } from 'expo-video';
import { os } from '../application';

export type VideoFrame = ImageProps['source'];

/** Android's library takes a file's address for its path, with the blanks and accents still encoded. */
const toLibrary = (address: string) =>
  os === 'android' && address.startsWith('file:') ? decodeURIComponent(address) : address;

/** A video's first picture. It fails when the video can't be read. */
export async function drawVideoFrame(address: string): Promise<VideoFrame> {
  const player = createVideoPlayer(null);
  try {
    await player.replaceAsync(toLibrary(address));
    const [frame] = await player.generateThumbnailsAsync(0, { maxWidth: 480, maxHeight: 480 });
    return frame;
  } finally {
    player.release();
  }
}
