/*
 * Shows a video with expo-video, which sends `headers` along with the request for `uri`. Playback
 * starts in the callback that sets the player up, and failures reach `onError` through a status
 * listener.
 */
import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';

export type NativePlayerProps = {
  uri: string;
  headers: Record<string, string>;
  /** The address for a player that can't send headers. */
  signedUri: string;
  autoPlay: boolean;
  onError: (reason: unknown) => void;
};

/** The phone's own player. */
export function NativePlayer({ uri, headers, autoPlay, onError }: NativePlayerProps) {
  const player = useVideoPlayer({ uri, headers }, (created) => {
    if (autoPlay) created.play();
  });
  // A new `onError` means a new subscription, so a caller that passes a fresh function on each
  // render resubscribes each time.
  useEffect(() => {
    const listening = player.addListener('statusChange', ({ status, error }) => {
      if (status === 'error') onError(error);
    });
    return () => listening.remove();
  }, [player, onError]);
  return <VideoView player={player} contentFit="contain" style={styles.player} />;
}

const styles = StyleSheet.create({ player: { flex: 1 } });
