/*
 * Draws one found item as a row: an icon, a title, an optional line with day and author, and the
 * label of the network it belongs to. It knows nothing of the kind of result; the caller picks the
 * icon, the texts and the press handler.
 */
import { StyleSheet, View } from 'react-native';
import { NetworkLabel, type NetworkLabelProps } from '../../orgs/NetworkLabel';
import { COLOR_BLACK_LIGHT, COLOR_GREY_NIGHT, SPACING_M, SPACING_XS } from '../../theme/theme';
import { MaybeTouchable } from '../../ui/buttons/MaybeTouchable';
import { getDayDate } from '../../ui/dates';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';

type Props = {
  iconName: string;
  title: string;
  time?: number;
  author?: string;
  network: NetworkLabelProps;
  /**
   * Left out when the result doesn't say where it can be opened.
   */
  onPress?: () => void;
};

/** A post, a file or an article that was found. */
export function SearchCard({ iconName, title, time, author, network, onPress }: Props) {
  // Empty parts are dropped before joining, so the dot appears only between a date and an author.
  // With just an author the line is that login, and with neither it is empty and isn't drawn.
  const metadata = [time && getDayDate(time), author].filter(Boolean).join('  •  ');
  return (
    <MaybeTouchable onPress={onPress} style={styles.row}>
      <KvIcon name={iconName} size={35} color={COLOR_GREY_NIGHT} style={styles.icon} />
      <View style={styles.texts}>
        <View>
          <KvText numberOfLines={1} style={styles.title}>
            {title}
          </KvText>
          {metadata !== '' && (
            <KvText numberOfLines={1} style={styles.metadata}>
              {metadata}
            </KvText>
          )}
        </View>
        <NetworkLabel {...network} />
      </View>
    </MaybeTouchable>
  );
}

/**
 * The icon's box is a fixed 40 wide, so titles line up whatever the glyph. The texts take the
 * remaining width, which gives the one-line titles an edge to be cut at.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: SPACING_M, paddingVertical: 11, paddingHorizontal: SPACING_M },
  icon: { width: 40, textAlign: 'center' },
  texts: { flex: 1, gap: SPACING_XS },
  title: { fontSize: 16 },
  metadata: { fontSize: 12, color: COLOR_BLACK_LIGHT },
});
