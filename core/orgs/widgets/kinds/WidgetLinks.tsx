/*
 * Draws a list of links under an optional title band, both in the widget's colour. Entries without
 * an address are dropped first, and the rest open through useOpenLink with the organization's id.
 * If none remains, the whole widget is left out, its title included.
 */
import { StyleSheet, View } from 'react-native';
import { listOf } from '../../../tables/entityTable';
import { COLOR_WHITE_DEFAULT, SPACING_M, SPACING_XS } from '../../../theme/theme';
import { Touchable } from '../../../ui/buttons/Touchable';
import { KvText } from '../../../ui/KvText';
import { useOpenLink } from '../../../ui/links/useOpenLink';
import { textStyles } from '../../../ui/styles/textStyles';
import type { WidgetProps } from '../types';
import { WidgetContainer } from '../WidgetContainer';

type WidgetLink = { link_title: string; link: string };
/**
 * The title may come as null as well as be absent or empty; the band is drawn for none of these.
 */
type LinksWidgetData = { title?: string | null; link_links?: WidgetLink[] };

export function WidgetLinks({ data, color, orgId }: WidgetProps<LinksWidgetData>) {
  const openLink = useOpenLink();
  // Filtering comes before the length check, so a list made up of empty addresses counts as empty
  // too. An entry with an address but no title stays and shows the address as its text.
  const links = listOf(data.link_links).filter(({ link }) => link);
  if (links.length === 0) return null;
  return (
    <WidgetContainer>
      {!!data.title && (
        <View style={[styles.row, styles.band, { backgroundColor: color }]}>
          <KvText role="heading" style={[textStyles.h2, styles.title]}>
            {data.title}
          </KvText>
        </View>
      )}
      {links.map(({ link, link_title }, position) => (
        <Touchable
          // biome-ignore lint/suspicious/noArrayIndexKey: an address may be listed twice
          key={`${link} ${position}`}
          accessibilityRole="link"
          onPress={() => openLink(link, { orgId })}
          style={styles.row}
        >
          <KvText style={[styles.link, { color }]}>{link_title || link}</KvText>
        </Touchable>
      ))}
    </WidgetContainer>
  );
}

const styles = StyleSheet.create({
  row: {
    justifyContent: 'center',
    minHeight: 44,
    paddingVertical: SPACING_XS,
    paddingHorizontal: SPACING_M,
  },
  band: { minHeight: 36 },
  title: { color: COLOR_WHITE_DEFAULT },
  link: { fontSize: 15 },
});
