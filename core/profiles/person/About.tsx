/*
 * Shows what a person tells about themselves: the bio, the number of trunies and the contact
 * details, in one scrolling view. Each part is left out when it has nothing to show, so an empty
 * profile gives an empty view. Details come from getContactDetails, and each becomes a row that
 * opens a link if it has an address.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import type { MiniProfile } from '../../tables/profiles';
import { MarkdownWithErrorBoundary } from '../../text/Markdown';
import {
  baseStyles,
  COLOR_GREY_SEPARATOR,
  COLOR_YELLOW_DARK,
  SPACING_INNER_TRUNE,
  SPACING_M,
  SPACING_S,
  SPACING_XS,
} from '../../theme/theme';
import { MaybeTouchable } from '../../ui/buttons/MaybeTouchable';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { useOpenLink } from '../../ui/links/useOpenLink';
import { type ContactDetail, getContactDetails } from '../contactDetails';
import { Section } from './Section';

export function About({ profile }: { profile: MiniProfile }) {
  const { t, toNumber } = useTranslationContext();
  const { config } = useConfigContext();
  // An empty bio_original gives way to the person's bio as well, not only a missing one.
  const bio = profile.bio_original || profile.person.bio;
  // A missing count becomes NaN, which hides the row just as 0 does; '12' gives 12. The conditions
  // below turn these values into booleans, because React Native fails on a bare 0 or NaN outside a
  // text.
  const trunies = Number.parseInt(String(profile.nb_trunies), 10);
  const details = getContactDetails(profile);
  return (
    <ScrollView>
      {Boolean(bio || trunies) && (
        <View style={styles.introduction}>
          {!!bio && <MarkdownWithErrorBoundary string={bio} color={config.color.primary} />}
          {!!trunies && (
            <View style={styles.trunies}>
              <KvIcon name="trunies" size={17} color={COLOR_YELLOW_DARK} />
              <KvText>
                {t('profile-trunies', { count: toNumber(trunies, { precision: 0 }) })}
              </KvText>
            </View>
          )}
        </View>
      )}
      {details.length > 0 && (
        <Section name={t('profile-improved')}>
          {details.map((detail, index) => (
            <ContactRow key={detail.field} {...detail} hasLine={index > 0} />
          ))}
        </Section>
      )}
    </ScrollView>
  );
}

/**
 * The line is drawn above a row, and the first has none, so lines appear only between rows.
 */
function ContactRow({
  field,
  icon,
  value,
  address,
  hasLine,
}: ContactDetail & { hasLine: boolean }) {
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  const openLink = useOpenLink();
  // Without an address there is no onPress, and the text keeps its plain colour. An industry
  // without a translation shows its saved value.
  return (
    <MaybeTouchable
      accessibilityRole="link"
      onPress={address ? () => openLink(address) : undefined}
      style={[styles.row, hasLine && styles.line]}
    >
      <KvIcon name={icon} size={15} style={styles.icon} />
      <KvText style={[baseStyles.flex1, !!address && { color: config.color.primary }]}>
        {/* A sector is saved as the key of its name. */}
        {field === 'industry' ? t(value, { defaultValue: value }) : value}
      </KvText>
    </MaybeTouchable>
  );
}

const styles = StyleSheet.create({
  introduction: { gap: SPACING_S, padding: SPACING_M },
  trunies: { flexDirection: 'row', alignItems: 'center', gap: SPACING_INNER_TRUNE },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_XS,
    minHeight: 44,
    paddingVertical: SPACING_XS,
  },
  line: { borderTopWidth: 1, borderTopColor: COLOR_GREY_SEPARATOR },
  icon: { width: 30, textAlign: 'center' },
});
