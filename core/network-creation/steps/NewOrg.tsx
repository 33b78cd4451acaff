/*
 * Shows the form for a new organization and hands its answers to the wizard as one record. Kind
 * and name start from the creation data, so earlier answers come back when the step is opened
 * again. The kind governs the rest: until isKindChosen accepts it, the name field and the button
 * stay disabled.
 */
import { useState } from 'react';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { Button } from '../../ui/buttons/Button';
import { getDefaultKind, getKindIds, isKindChosen, plainIcon } from '../builders';
import { ExplainedSwitch } from '../components/ExplainedSwitch';
import { KindFields } from '../components/KindFields';
import { TextField } from '../components/TextField';
import { WizardPage } from '../components/WizardPage';
import { NetworkIconCustomisable } from '../icon/NetworkIconCustomisable';
import { useNetworkCreation } from '../NetworkCreationProvider';
import { nameError } from '../rules';
import { useWizardStep } from '../useWizardStep';

const ABOUT_PORTAL = {
  i18nTitle: 'what-portal-public',
  i18nDesc: 'public-portal-desc',
  imageName: 'visuel-portail-public',
};

export function NewOrg() {
  const { t } = useTranslationContext();
  const { primary } = useConfigContext().config.color;
  const { creationData } = useNetworkCreation();
  const goOn = useWizardStep('NewOrg');
  const [icon, setIcon] = useState(plainIcon(primary));
  // Passed as a function so that the default is worked out once, at mount, and not at each render.
  const [kind, setKind] = useState(() => getDefaultKind(creationData));
  const [name, setName] = useState(creationData.orgName ?? '');
  const [hasPublicPortal, setHasPublicPortal] = useState(true);
  // While this holds, the field shows an empty text but the state keeps the name, which reappears
  // once a kind is chosen.
  const isLocked = !isKindChosen(kind);

  // The button is disabled while nameError finds a fault, and a name of blanks is one, so the
  // trimmed name can't be empty here.
  const validate = () =>
    goOn({
      orgColor: icon.color,
      orgImage: icon.source,
      orgName: name.trim(),
      hasPublicPortal,
      ...getKindIds(kind, creationData),
    });

  return (
    <WizardPage title={t('new-organization')}>
      <NetworkIconCustomisable type="org" value={icon} onChange={setIcon} />
      <KindFields kind={kind} onChange={setKind} />
      <TextField
        placeholder={t('org-name')}
        value={isLocked ? '' : name}
        onChangeText={setName}
        disabled={isLocked}
        error={nameError(name)}
      />
      <ExplainedSwitch
        label={t('activate-public-portal')}
        value={hasPublicPortal}
        onChange={setHasPublicPortal}
        moreInfo={ABOUT_PORTAL}
      />
      <Button disabled={isLocked || !!nameError(name)} onPress={validate}>
        {t('validate')}
      </Button>
    </WizardPage>
  );
}
