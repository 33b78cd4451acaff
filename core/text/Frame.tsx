import { useLayoutEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { NativeConfig } from '../config/nativeConfig';
import { PlayerFrame } from '../device/players/PlayerFrame';
import { COLOR_GREY_NIGHT } from '../theme/theme';
import { toFullAddress } from '../ui/links/openLink';
import { isWebPage } from '../ui/links/webAddress';
import { PlayerOnPress } from '../ui/media/PlayerOnPress';
import { WhileFocused } from '../ui/media/WhileFocused';

const DEFAULT_HEIGHT = 200;
const LOWEST = 100;
const TALLEST = 600;
/** Each is a web view: a thread has room for a hundred, which would end the app. */
const MOST_AT_ONCE = 8;

let loaded = 0;

/** A web page embedded in a text. Any other kind of address shows nothing. */
export function Frame({ source, height = '' }: { source: string; height?: string }) {
  const address = toFullAddress(source);
  if (source === '' || !isWebPage(address)) return null;
  const asked = Number(height) > 0 ? Number(height) : DEFAULT_HEIGHT;
  const shown = Math.min(Math.max(asked, LOWEST), TALLEST);
  return (
    <View style={{ height: shown }}>
      <WhileFocused>
        <Page address={address} height={shown} />
      </WhileFocused>
    </View>
  );
}

function Page({ address, height }: { address: string; height: number }) {
  const [isLoading, setIsLoading] = useState(true);
  const [hasPlace, setHasPlace] = useState(false);
  useLayoutEffect(() => {
    if (loaded >= MOST_AT_ONCE) return;
    loaded += 1;
    setHasPlace(true);
    return () => {
      loaded -= 1;
    };
  }, []);
  return (
    <PlayerOnPress url={address} height={height} waitsForPress={!hasPlace}>
      <PlayerFrame
        source={{ uri: address, referrer: NativeConfig.BASIC_URL }}
        title={address}
        onEnd={() => setIsLoading(false)}
      />
      {isLoading && <ActivityIndicator color={COLOR_GREY_NIGHT} style={styles.loader} />}
    </PlayerOnPress>
  );
}

// What shows already can be pressed.
const styles = StyleSheet.create({
  loader: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
