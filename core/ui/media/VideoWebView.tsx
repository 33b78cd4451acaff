import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { NativeConfig } from '../../config/nativeConfig';
import { utilLog } from '../../device/logging';
import { asAttribute } from '../../device/players/framedPage';
import { PlayerFrame } from '../../device/players/PlayerFrame';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { baseStyles, COLOR_WHITE_DEFAULT } from '../../theme/theme';

type Props = { url: string; width: number; autoPlay?: boolean };

const log = utilLog('VideoWebView');

function videoPage(url: string, autoPlay: boolean): string {
  const { VIDEO_PLAYER_STYLESHEET_URL: sheet, VIDEO_PLAYER_SCRIPT_URL: script } = NativeConfig;
  return `<!doctype html>
<html><head>
<meta name="viewport" content="width=device-width, initial-scale=1">
<style>html, body, video { display: block; width: 100%; height: 100%; margin: 0; background: black }</style>
${sheet && `<link rel="stylesheet" href=${asAttribute(sheet)}>`}
</head><body>
<video id="my-video" class="video-js vjs-fill liveui" controls playsinline preload="auto"${autoPlay ? ' autoplay' : ''}>
<source src=${asAttribute(url)}>
</video>
${script && `<script src=${asAttribute(script)}></script>`}
</body></html>`;
}

/** A video file of any host, in a page of its own. */
export function VideoWebView({ url, width, autoPlay = false }: Props) {
  const { t } = useTranslationContext();
  const [shown, setShown] = useState<string>();
  const isLoading = shown !== url;
  const show = (failure?: unknown) => {
    if (failure) log.error('onError', failure);
    setShown(url);
  };
  return (
    <View style={[styles.box, { width, height: (width * 9) / 16 }]}>
      <View style={[baseStyles.flex1, isLoading && baseStyles.hidden]}>
        <PlayerFrame
          key={url}
          source={{ html: videoPage(url, autoPlay) }}
          title={t('video')}
          autoPlay={autoPlay}
          onEnd={show}
        />
      </View>
      {isLoading && (
        <ActivityIndicator
          size="large"
          color={COLOR_WHITE_DEFAULT}
          style={StyleSheet.absoluteFill}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ box: { backgroundColor: 'black' } });
