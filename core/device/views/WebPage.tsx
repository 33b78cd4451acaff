import { type ReactElement, useState } from 'react';
import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';
import { os } from '../application';

export type WebPageProps = {
  /** The page to begin with. */
  uri: string;
  /** Whether the page may go to the address. Frames inside a page are not asked about. */
  onAddress: (address: string) => boolean;
  /** From 0 to 1. */
  onProgress: (progress: number) => void;
  /** The page has loaded or failed; a loaded one has a title. */
  onEnd: (title?: string) => void;
  error: ReactElement;
};

export function WebPage({ uri, onAddress, onProgress, onEnd, error }: WebPageProps) {
  const [page, setPage] = useState({ uri, visit: 0 });
  return (
    <WebView
      key={page.visit}
      source={{ uri: page.uri }}
      // Every address passes the rule below; without this, others go straight to the phone's apps.
      originWhitelist={['*']}
      mixedContentMode="compatibility"
      // On Android scripts/withoutPageCamera.cjs refuses.
      mediaCapturePermissionGrantType="deny"
      // Nothing could empty what an iPhone keeps for pages: theirs share the app's cookies, which a
      // sign-out clears, and forget the rest as they close.
      sharedCookiesEnabled
      cacheEnabled={os !== 'ios'}
      // Android doesn't say which frame it is.
      onShouldStartLoadWithRequest={({ url, isTopFrame }) => isTopFrame === false || onAddress(url)}
      // So would Android with whatever a page opens in a new window.
      onOpenWindow={({ nativeEvent: { targetUrl } }) => {
        if (onAddress(targetUrl)) setPage({ uri: targetUrl, visit: page.visit + 1 });
      }}
      onLoadProgress={({ nativeEvent }) => onProgress(nativeEvent.progress)}
      onLoad={({ nativeEvent }) => onEnd(nativeEvent.title)}
      onError={() => onEnd()}
      renderError={() => error}
      style={styles.page}
    />
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
