/*
 * Draws the header row of a home block: a logo with a news badge, and the name beside it. A remote
 * logo is used where there is one, else an icon picked by the sign of the id.
 */
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { COLOR_BLACK_DEFAULT, COLOR_GREY_MEDIUM, SPACING_M, SPACING_S } from '../../theme/theme';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { getAbsoluteUrl } from '../../ui/links/absoluteUrl';
import { RemoteImage } from '../../ui/media/RemoteImage';
import { cappedCount, NewsBadge } from '../../ui/NewsBadge';
import { ACTIVE_SPHERES } from '../summaryEntries';

/**
 * An undefined or empty `logo` falls back to the icon, and a `totalNews` of 0 leaves out the
 * badge.
 */
type Props = { id: number; name: string; logo?: string; totalNews: number };

export function OrgItemHeader({ id, name, logo, totalNews }: Props) {
  const { config } = useConfigContext();
  // Icon and name share this color. A remote picture isn't tinted, so beside one it shows in the
  // name alone.
  const color = id === ACTIVE_SPHERES ? config.color.primary : COLOR_BLACK_DEFAULT;
  return (
    <View style={styles.row}>
      <View style={styles.logo}>
        {logo ? (
          <RemoteImage source={getAbsoluteUrl(logo)} accessible={false} style={styles.picture} />
        ) : (
          <KvIcon name={id > 0 ? 'org' : 'sphere'} size={24} color={color} />
        )}
        {totalNews > 0 && <NewsBadge style={styles.badge}>{cappedCount(totalNews)}</NewsBadge>}
      </View>
      <KvText numberOfLines={1} style={[styles.name, { color }]}>
        {name}
      </KvText>
    </View>
  );
}

/**
 * The box stays 30 by 30 for the picture and for the smaller icon of 24, so the names of all
 * blocks start at the same place.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACING_M },
  logo: { width: 30, height: 30, alignItems: 'center', justifyContent: 'center' },
  picture: {
    width: 30,
    height: 30,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: COLOR_GREY_MEDIUM,
    borderRadius: 4,
  },
  badge: { top: -6, left: 18 },
  name: { flexShrink: 1, marginRight: SPACING_S, fontSize: 16 },
});
