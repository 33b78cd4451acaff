import type { ReactElement } from 'react';
import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';

export type WebPageProps = {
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
  return (
    <WebView
      source={{ uri }}
      // Every address passes the rule below; without this, others go straight to the phone's apps.
      originWhitelist={['*']}
      mixedContentMode="compatibility"
      onShouldStartLoadWithRequest={({ url, isTopFrame }) => !isTopFrame || onAddress(url)}
      onLoadProgress={({ nativeEvent }) => onProgress(nativeEvent.progress)}
      onLoad={({ nativeEvent }) => onEnd(nativeEvent.title)}
      onError={() => onEnd()}
      renderError={() => error}
      style={styles.page}
    />
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
