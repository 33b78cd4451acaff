import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { NativeConfig } from '../../config/nativeConfig';
import { getAbsoluteUrl } from '../links/absoluteUrl';
import { needsToken } from '../links/accessToken';
import { isDailymotionUrl, isVimeoUrl, isYoutubeUrl } from '../links/outsideLinks';
import { LocalVideoPlayer } from './LocalVideoPlayer';
import { PlayerOnPress } from './PlayerOnPress';
import { VideoIframe } from './VideoIframe';
import { VideoWebView } from './VideoWebView';
import { WhileFocused } from './WhileFocused';
import { YoutubePlayer } from './YoutubePlayer';

type Props = { uri: string; waitsForPress: boolean };

/** A video known by its address, across the window. It has its height from the start. */
export function ExternalVideoPlayer({ uri, waitsForPress }: Props) {
  const { width } = useWindowDimensions();
  const height = (width * 9) / 16;
  return (
    <View style={[styles.box, { height }]}>
      <PlayerOnPress url={uri} height={height} waitsForPress={waitsForPress}>
        {choosePlayer(uri, width, height)}
      </PlayerOnPress>
    </View>
  );
}

function choosePlayer(uri: string, width: number, height: number) {
  if (isYoutubeUrl(uri)) return <YoutubePlayer uri={uri} style={{ height }} />;
  if (isDailymotionUrl(uri))
    return <VideoIframe key={uri} url={uri} oembedUrl={NativeConfig.DAILYMOTION_OEMBED_URL} />;
  if (isVimeoUrl(uri))
    return <VideoIframe key={uri} url={uri} oembedUrl={NativeConfig.VIMEO_OEMBED_URL} />;
  const file = getAbsoluteUrl(uri);
  return (
    <WhileFocused>
      {needsToken(file) ? (
        <LocalVideoPlayer uri={file} autoPlay={false} />
      ) : (
        <VideoWebView url={file} width={width} />
      )}
    </WhileFocused>
  );
}

const styles = StyleSheet.create({ box: { backgroundColor: 'black' } });
