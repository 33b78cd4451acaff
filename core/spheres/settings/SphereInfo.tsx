/*
 * Draws the heading block of a sphere from its stored entity, with the name in the colour that the
 * caller passes. Parts without a value are left out instead of leaving a gap.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppSelector } from '../../store/hooks';
import { FONT_BOLD, FONT_REGULAR, SPACING_S } from '../../theme/theme';
import { KvText } from '../../ui/KvText';
import { SphereLogo } from '../SphereLogo';
import { getSphereSelector } from '../selectors';
import { getType } from '../sphereType';

/** Who the sphere is: logo, name, organization and description. */
export function SphereInfo({ externalId, color }: { externalId: string; color: string }) {
  const { t } = useTranslationContext();
  // Null for a sphere outside the user's list. The block then still renders, with an empty name
  // and a logo that has neither image nor type.
  const sphere = useAppSelector((state) => getSphereSelector(state, { externalId }));
  const orgName = sphere?.org?.name;
  // The name may take two lines when it stands alone, but one when the organization's line
  // follows, so the text beside the logo keeps to two lines either way.
  return (
    <>
      <View style={styles.row}>
        <SphereLogo color={color} image={sphere?.image} type={getType(sphere ?? {})} />
        <View style={styles.names}>
          <KvText role="heading" numberOfLines={orgName ? 1 : 2} style={[styles.name, { color }]}>
            {sphere?.name}
          </KvText>
          {!!orgName && (
            <KvText numberOfLines={1} style={styles.text}>
              <KvText style={styles.bold}>{t('org-abb')}</KvText>
              {` ${orgName}`}
            </KvText>
          )}
        </View>
      </View>
      {!!sphere?.description && <KvText style={styles.text}>{sphere.description}</KvText>}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACING_S },
  names: { flex: 1 },
  name: { fontSize: 20 },
  text: { fontFamily: FONT_REGULAR, lineHeight: 21 },
  bold: { fontFamily: FONT_BOLD },
});
