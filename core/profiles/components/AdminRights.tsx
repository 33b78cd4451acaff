/*
 * Shows a starred line for each administrator right that is set, the organization's above the
 * sphere's, and nothing when neither is.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_GREY_NIGHT, COLOR_YELLOW_DARK, SPACING_XS } from '../../theme/theme';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';

type Props = { isOrgAdmin?: boolean; isSphereAdmin?: boolean };

export function AdminRights({ isOrgAdmin, isSphereAdmin }: Props) {
  const { t } = useTranslationContext();
  // The fragment adds no box of its own, so the lines are laid out directly by the caller's
  // container and follow its alignment.
  return (
    <>
      {!!isOrgAdmin && <Right label={t('miniprofileModal-org-admin')} color={COLOR_YELLOW_DARK} />}
      {!!isSphereAdmin && (
        <Right label={t('miniprofileModal-sphere-admin')} color={COLOR_GREY_NIGHT} />
      )}
    </>
  );
}

/**
 * Icon and label share one colour, which tells the two rights apart.
 */
function Right({ label, color }: { label: string; color: string }) {
  return (
    <View style={styles.line}>
      <KvIcon name="badge-star" size={17} color={color} />
      <KvText style={{ color }}>{label}</KvText>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACING_XS, marginTop: SPACING_XS },
});
