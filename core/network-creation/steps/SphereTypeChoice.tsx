/*
 * Asks whether the new sphere stands alone or belongs to an organization. The choice lives in
 * local state until the user continues; goOn then stores it together with hasNetwork, and the
 * scenarios pick the next step from that record. Mounting clears the old record and asks for the
 * network types if they are lacking.
 */
import { useState } from 'react';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppSelector } from '../../store/hooks';
import { getOrgsIds } from '../../tables/summary';
import { Button } from '../../ui/buttons/Button';
import { useMount } from '../../ui/hooks/useMount';
import { Spacer } from '../../ui/layout/Spacer';
import { SelectedButton } from '../components/SelectedButton';
import { WizardPage } from '../components/WizardPage';
import { useNetworkCreation } from '../NetworkCreationProvider';
import { useNetworkTypes } from '../useNetworkTypes';
import { useWizardStep } from '../useWizardStep';

/** The wizard's first step. Of a run that was left halfway only this choice is taken up again. */
export function SphereTypeChoice() {
  const { t } = useTranslationContext();
  const { creationData, removeCreationData } = useNetworkCreation();
  const goOn = useWizardStep('SphereTypeChoice');
  const hasNetwork = useAppSelector((state) => getOrgsIds(state).length > 0);
  // Read during the first render, before the mount clears the record, so an earlier true survives
  // as the selected button. Without an earlier choice it starts as false.
  const [hasOrg, setHasOrg] = useState(creationData.hasOrg ?? false);

  useMount(removeCreationData);
  useNetworkTypes();

  return (
    <WizardPage
      title={t('what-sphere-type')}
      footer={<Button onPress={() => goOn({ hasOrg, hasNetwork })}>{t('continue')}</Button>}
    >
      <SelectedButton
        icon="sphere"
        title={t('sphere-isolated')}
        text={t('sphere-isolated-description')}
        isSelected={!hasOrg}
        onPress={() => setHasOrg(false)}
      />
      <Spacer />
      <SelectedButton
        icon="sphere-org"
        title={t('sphere-in-org')}
        text={t('sphere-in-org-description')}
        isSelected={hasOrg}
        onPress={() => setHasOrg(true)}
      />
    </WizardPage>
  );
}
