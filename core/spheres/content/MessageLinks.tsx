import { useRoute } from '@react-navigation/native';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { getUrlsFromString } from '../../text/markers';
import { SPACING_INNER_TRUNE } from '../../theme/theme';
import { isYoutubeUrl } from '../../ui/links/outsideLinks';
import { MOST_PLAYERS, PlayerOnPress } from '../../ui/media/PlayerOnPress';
import { YoutubePlayer } from '../../ui/media/YoutubePlayer';
import { LinkCard } from './LinkCard';

type Props = {
  text: string;
  /** Those whose preview the author has turned off. */
  disabledLinks?: string[];
  externalId: string;
  isMinimallyVisible: boolean;
};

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
  const { width } = useWindowDimensions();
  const height = ((width - 34) * 9) / 16;
  return (
    <View style={styles.video}>
      <PlayerOnPress url={url} height={height} waitsForPress={waitsForPress}>
        <YoutubePlayer uri={url} style={{ height }} />
      </PlayerOnPress>
    </View>
  );
}

const styles = StyleSheet.create({
  video: { marginTop: SPACING_INNER_TRUNE, borderRadius: 2, overflow: 'hidden' },
});
