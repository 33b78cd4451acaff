import { useRoute } from '@react-navigation/native';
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
/** Of one that waits. */
const LOWEST = 100;
const TALLEST = 600;
/** Each is a web view: a thread has room for a hundred, which would end the app. */
const MOST_AT_ONCE = 8;

/** The screen of each that loads by itself. A covered screen keeps its places, and loads nothing. */
const places: string[] = [];

/** A web page embedded in a text. Any other kind of address shows nothing. */
export function Frame({ source, height = '' }: { source: string; height?: string }) {
  const address = toFullAddress(source);
  if (source === '' || !isWebPage(address)) return null;
  const asked = Number(height) > 0 ? Number(height) : DEFAULT_HEIGHT;
  return <Place address={address} height={Math.min(asked, TALLEST)} />;
}

function Place({ address, height }: { address: string; height: number }) {
  const { key: screen } = useRoute();
  const [isTaken, setIsTaken] = useState(false);
  useLayoutEffect(() => {
    if (places.filter((taken) => taken === screen).length >= MOST_AT_ONCE) return;
    places.push(screen);
    setIsTaken(true);
    return () => {
      places.splice(places.indexOf(screen), 1);
    };
  }, [screen]);
  return (
    <PlayerOnPress url={address} height={Math.max(height, LOWEST)} waitsForPress={!isTaken}>
      <View style={{ height }}>
        <WhileFocused>
          <Page address={address} />
        </WhileFocused>
      </View>
    </PlayerOnPress>
  );
}

function Page({ address }: { address: string }) {
  const [isLoading, setIsLoading] = useState(true);
  return (
    <>
      <PlayerFrame
        source={{ uri: address, referrer: NativeConfig.BASIC_URL }}
        title={address}
        onEnd={() => setIsLoading(false)}
      />
      {isLoading && <ActivityIndicator color={COLOR_GREY_NIGHT} style={styles.loader} />}
    </>
  );
}

// What shows already can be pressed.
const styles = StyleSheet.create({
  loader: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
