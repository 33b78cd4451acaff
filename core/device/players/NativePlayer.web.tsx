/*
 * Plays the video in the browser's own element, which can't send headers and therefore gets
 * `signedUri`; `onError` receives the element's media error.
 */
import type { NativePlayerProps } from './NativePlayer';

export function NativePlayer({ signedUri, autoPlay, onError }: NativePlayerProps) {
  return (
    // biome-ignore lint/a11y/useMediaCaption: people's videos come without captions
    <video
      src={signedUri}
      controls
      autoPlay={autoPlay}
      playsInline
      onError={({ currentTarget }) => onError(currentTarget.error)}
      style={{ flex: 1, width: '100%', minHeight: 0 }}
    />
  );
}
