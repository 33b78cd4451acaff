/*
 * Tells the user that the sphere awaits validation and asks whether it may appear on the
 * organization's portal. The answer stays in local state until the button passes it to goOn, which
 * continues from this step.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { FONT_REGULAR } from '../../theme/theme';
import { SwitchRow } from '../../ui/forms/SwitchRow';
import { KvText } from '../../ui/KvText';
import { CreateButton } from '../components/CreateButton';
import { WizardPage } from '../components/WizardPage';
import { useWizardStep } from '../useWizardStep';

/** The last step in an organization whose managers validate every new sphere. */
export function ManagerPendingValidation() {
  const { t } = useTranslationContext();
  const goOn = useWizardStep('ManagerPendingValidation');
  // Starts as true and is handed on even if the switch is never touched, so the record holds an
  // explicit boolean. In createSphere, false selects the hidden portal option.
  const [isSphereVisible, setIsSphereVisible] = useState(true);
  return (
    <WizardPage title={t('sphere-pending-validation')}>
      <KvText style={styles.text}>{t('sphere-meantime-set-up-and-write')}</KvText>
      <KvText style={styles.text}>{t('sphere-want-to-appear-on-your-org-portal')}</KvText>
      <SwitchRow
        label={t('make-sphere-visible')}
        value={isSphereVisible}
        onChange={setIsSphereVisible}
      />
      <CreateButton label={t('validate')} onPress={() => goOn({ isSphereVisible })} />
    </WizardPage>
  );
}

const styles = StyleSheet.create({
  text: { fontFamily: FONT_REGULAR, lineHeight: 20, textAlign: 'center' },
});
