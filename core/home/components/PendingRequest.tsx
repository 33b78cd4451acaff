/*
 * Draws a banner for a join request, joining translated pieces around the quoted name of an
 * organization or a sphere. The request's type picks both the name and the wording, and the locale
 * picks the quotation marks.
 */
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { SPACING_M } from '../../theme/theme';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';

export type PendingRequestProps = {
  type_str?: string;
  /**
   * This and `sphere` may be missing or null; the name is then empty text between the quotation
   * marks.
   */
  org?: { name?: string } | null;
  sphere?: { name?: string } | null;
};

/**
 * The outer spaces part the name from the text around it. In French, no-break spaces keep the
 * marks on the same line as the name. The match is exact, so a locale such as 'fr-FR' gets
 * straight quotes.
 */
const quote = (name: string, locale: string) =>
  locale === 'fr' ? ` «\u00a0${name}\u00a0» ` : ` "${name}" `;

/** A request to join that nobody has answered yet. */
export function PendingRequest({ type_str, org, sphere }: PendingRequestProps) {
  const { t } = useTranslationContext();
  const { color, native } = useConfigContext().config;
  // Every other type, a missing one included, is worded as a request for a sphere.
  const isOrg = type_str === 'request-org-join';
  const name = (isOrg ? org : sphere)?.name ?? '';
  return (
    <View style={[styles.banner, { borderColor: color.primary }]}>
      <KvIcon name="hourglass" size={32} color={color.primary} />
      <KvText style={styles.text}>
        {t('request-pending')}
        {!isOrg && ` ${t('request-pending-sphere')}`}
        <KvText style={{ color: color.primary }}>{quote(name, native.locale)}</KvText>
        {t(
          isOrg
            ? 'request-pending-org-await-validation'
            : 'request-pending-sphere-await-validation',
        )}
      </KvText>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_M,
    margin: SPACING_M,
    padding: SPACING_M,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 6,
  },
  text: { flex: 1, fontSize: 15, lineHeight: 20 },
});
