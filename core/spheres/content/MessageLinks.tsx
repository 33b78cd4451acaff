import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { getUrlsFromString } from '../../text/markers';
import { COLOR_WHITE_DEFAULT, SPACING_INNER_TRUNE, SPACING_S } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { isYoutubeUrl } from '../../ui/links/outsideLinks';
import { YoutubePlayer } from '../../ui/media/YoutubePlayer';
import { LinkCard } from './LinkCard';

type Props = {
  text: string;
  /** Those whose preview the author has turned off. */
  disabledLinks?: string[];
  externalId: string;
  isMinimallyVisible: boolean;
};

/** Each is a web view: a hundred fit into one post, and would end the app of all who open it. */
const MOST_PLAYERS = 3;

/** The addresses of a post's text as previews and players: in its thread all, elsewhere the first. */
export function MessageLinks({ text, disabledLinks, ...card }: Props) {
  const isThread = useRoute().name === 'Thread';
  const links = getUrlsFromString(text)
    .filter((link) => !disabledLinks?.includes(link))
    .map(toPageAddress);
  const shown = [...new Set(isThread ? links : links.slice(0, 1))];
  const started = shown.filter(isYoutubeUrl).slice(0, MOST_PLAYERS);
  return shown.map((url) =>
    isYoutubeUrl(url) ? (
      <Video key={url} url={url} waitsForPress={!started.includes(url)} />
    ) : (
      <LinkCard key={url} url={url} {...card} />
    ),
  );
}

/** A sentence's full stop is no part of its address; the dash that ends a video's id is. */
function toPageAddress(link: string): string {
  const address = link.replace(/^www\./, 'https://www.');
  return isYoutubeUrl(address) ? address : address.replace(/\W$/, '');
}

function Video({ url, waitsForPress }: { url: string; waitsForPress: boolean }) {
  const { t } = useTranslationContext();
  const [isPressed, setIsPressed] = useState(false);
  const { width } = useWindowDimensions();
  const height = ((width - 34) * 9) / 16;
  return (
    // A press on the player isn't one on the post.
    <View style={styles.video} onStartShouldSetResponder={() => true}>
      {waitsForPress && !isPressed ? (
        <Touchable
          aria-label={`${t('video')} ${url}`}
          onPress={() => setIsPressed(true)}
          style={[styles.waiting, { height }]}
        >
          <KvIcon name="player" size={40} color={COLOR_WHITE_DEFAULT} />
          <KvText numberOfLines={1} style={styles.address}>
            {url}
          </KvText>
        </Touchable>
      ) : (
        <YoutubePlayer uri={url} style={{ height }} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  video: { marginTop: SPACING_INNER_TRUNE, borderRadius: 2, overflow: 'hidden' },
  waiting: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'black' },
  address: { margin: SPACING_S, fontSize: 12, color: COLOR_WHITE_DEFAULT },
});
