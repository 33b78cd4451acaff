import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { NativeConfig } from '../config/nativeConfig';
import { PlayerFrame } from '../device/players/PlayerFrame';
import { COLOR_GREY_NIGHT } from '../theme/theme';
import { toFullAddress } from '../ui/links/openLink';
import { isWebPage } from '../ui/links/webAddress';
import { WhileFocused } from '../ui/media/WhileFocused';

const DEFAULT_HEIGHT = 200;
const TALLEST = 600;

/** A web page embedded in a text. Any other kind of address shows nothing. */
export function Frame({ source, height = '' }: { source: string; height?: string }) {
  const [isLoading, setIsLoading] = useState(true);
  const address = toFullAddress(source);
  if (source === '' || !isWebPage(address)) return null;
  const asked = Number(height) > 0 ? Number(height) : DEFAULT_HEIGHT;
  return (
    <View style={{ height: Math.min(asked, TALLEST) }}>
      <WhileFocused>
        <PlayerFrame
          source={{ uri: address, referrer: NativeConfig.BASIC_URL }}
          title={address}
          onEnd={() => setIsLoading(false)}
        />
      </WhileFocused>
      {isLoading && <ActivityIndicator color={COLOR_GREY_NIGHT} style={styles.loader} />}
    </View>
  );
}

// What shows already can be pressed.
const styles = StyleSheet.create({
  loader: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
