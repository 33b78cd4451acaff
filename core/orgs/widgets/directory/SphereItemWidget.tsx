/*
 * Draws one directory row: logo, name, member count, and a spinner while the press state holds the
 * sphere's joining key. The row is first reshaped into a sphere entity, from which useSphereEntry
 * gets the press handlers and getType the logo's type; the texts and the picture are read from the
 * row itself.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../../i18n/TranslationProvider';
import { joining } from '../../../spheres/requests';
import { SphereLogo } from '../../../spheres/SphereLogo';
import { getType } from '../../../spheres/sphereType';
import { useSphereEntry } from '../../../spheres/useSphereEntry';
import { useIsPressed } from '../../../store/press';
import type { SphereEntity } from '../../../tables/spheres';
import { COLOR_BLACK_LIGHT, COLOR_GREY_NIGHT, SPACING_M, SPACING_XS } from '../../../theme/theme';
import { Touchable } from '../../../ui/buttons/Touchable';
import { KvText } from '../../../ui/KvText';
import type { DirectorySphere } from './groups';

/** Without its organization: whoever is in the portal is past that one's charter. */
const toSphere = ({ logo, ...row }: DirectorySphere) =>
  ({ color_hexa: row.color_theme?.hexa, ...row, image: logo, org_id: undefined }) as SphereEntity;

export function SphereItemWidget({ sphere: row }: { sphere: DirectorySphere }) {
  const { t } = useTranslationContext();
  // The spread in toSphere comes after color_hexa, so a color_hexa on the row itself would win
  // over the theme's.
  const sphere = toSphere(row);
  const { press, longPress } = useSphereEntry(sphere);
  // Keyed by external_id, as the list in the directory is, so the busy state belongs to a sphere
  // and not to the whole widget.
  const isJoining = useIsPressed(joining(row.external_id));
  // A missing number counts as 0 and is still printed; the same value goes to the translation,
  // which needs it to choose the plural.
  const count = row.nb_members ?? 0;
  return (
    <Touchable aria-busy={isJoining} onPress={press} onLongPress={longPress} style={styles.row}>
      <SphereLogo
        dimension={35}
        color={row.color_theme?.hexa}
        image={row.logo}
        type={getType(sphere)}
      />
      <View style={styles.texts}>
        <KvText numberOfLines={2} style={styles.name}>
          {row.name}
        </KvText>
        <KvText style={styles.count}>{`${count} ${t('common-members', { count })}`}</KvText>
      </View>
      {isJoining && <ActivityIndicator size={14} color={COLOR_GREY_NIGHT} />}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_M,
    minHeight: 54,
    paddingVertical: SPACING_XS,
    paddingHorizontal: SPACING_M,
  },
  texts: { flex: 1, gap: 2 },
  name: { fontSize: 14 },
  count: { fontSize: 12, color: COLOR_BLACK_LIGHT },
});
