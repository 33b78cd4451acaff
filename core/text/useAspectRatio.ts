import { usePictureSize } from '../ui/media/usePictureSize';

/** A strip of a picture mustn't become a card without end. */
const TALLEST = 1 / 4;

export function toAspectRatio(width: number, height: number): number | undefined {
  return width > 0 && height > 0 ? Math.max(width / height, TALLEST) : undefined;
}

/** A picture's width by its height once it has loaded, and at once whenever it is drawn again. */
export function useAspectRatio(address: string) {
  const { size, onLoad } = usePictureSize(address);
  return { aspectRatio: size && toAspectRatio(size.width, size.height), onLoad };
}
