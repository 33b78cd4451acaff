import { useEffect, useState } from 'react';
import { findPlayerPage } from '../../api/oEmbed';
import { NativeConfig } from '../../config/nativeConfig';
import { PlayerFrame } from '../../device/players/PlayerFrame';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { WhileFocused } from './WhileFocused';

/** The player that a video's provider names at `oembedUrl`. Without an answer nothing shows. */
export function VideoIframe({ url, oembedUrl }: { url: string; oembedUrl: string }) {
  const { t } = useTranslationContext();
  const [page, setPage] = useState<string>();
  useEffect(() => {
    const request = new AbortController();
    findPlayerPage(oembedUrl, url, request.signal).then(setPage, () => {});
    return () => request.abort();
  }, [url, oembedUrl]);
  if (!page) return null;
  return (
    <WhileFocused>
      <PlayerFrame source={{ uri: page, referrer: NativeConfig.BASIC_URL }} title={t('video')} />
    </WhileFocused>
  );
}
