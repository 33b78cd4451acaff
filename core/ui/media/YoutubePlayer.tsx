import { StyleSheet, View } from 'react-native';
import { NativeConfig } from '../../config/nativeConfig';
import { PlayerFrame } from '../../device/players/PlayerFrame';
import { extractVideoId, VIDEO_TYPES } from '../links/outsideLinks';
import { WhileFocused } from './WhileFocused';

type Props = { uri: string; style: { height: number } };

/** It waits for a press to start. An address without a video's id leaves its box black. */
export function YoutubePlayer({ uri, style: { height } }: Props) {
  const id = extractVideoId(uri, VIDEO_TYPES.YOUTUBE);
  const page = `https://www.youtube.com/embed/${id}?playsinline=1`;
  return (
    <View style={[styles.box, { height }]}>
      {id && (
        <WhileFocused>
          <PlayerFrame
            key={id}
            source={{ uri: page, referrer: NativeConfig.BASIC_URL }}
            title="YouTube"
          />
        </WhileFocused>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ box: { alignSelf: 'stretch', backgroundColor: 'black' } });
