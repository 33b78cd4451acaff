import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';
import { openUrl } from '../addresses/urlOpener';
import { pageAround } from './framedPage';

export type PlayerFrameProps = {
  /** A page of others with who embeds it, or a page of ours. */
  source: { uri: string; referrer: string } | { html: string };
  /** What screen readers call it. */
  title: string;
  autoPlay?: boolean;
  /** The page has loaded or failed. */
  onEnd?: (failure?: unknown) => void;
};

const isWebPage = ({ url }: { url: string }) => /^(https?|about):/i.test(url);

/** A web view for a video, or for what a text embeds. It has no channel back to the app. */
export function PlayerFrame({ source, title, autoPlay = false, onEnd }: PlayerFrameProps) {
  return (
    <WebView
      source={'html' in source ? source : pageAround(source.uri, source.referrer)}
      aria-label={title}
      // A press on the page is none on the post around it. Taken by a view in between, it wouldn't reach
      // the page on Android.
      onStartShouldSetResponder={() => true}
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={isWebPage}
      // In here it would be a page of its own, out of its frame.
      onOpenWindow={({ nativeEvent: { targetUrl: url } }) => {
        if (isWebPage({ url })) openUrl(url).catch(() => undefined);
      }}
      allowsFullscreenVideo
      allowsInlineMediaPlayback
      mediaPlaybackRequiresUserAction={!autoPlay}
      scrollEnabled={false}
      androidLayerType="hardware"
      onLoad={() => onEnd?.()}
      onError={({ nativeEvent }) => onEnd?.(nativeEvent)}
      style={styles.frame}
    />
  );
}

// Android crashes over a wholly opaque web view in a screen that slides.
const styles = StyleSheet.create({
  frame: { flex: 1, opacity: 0.99, backgroundColor: 'transparent' },
});
