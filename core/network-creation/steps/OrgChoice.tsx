/*
 * Lets the user put the sphere into a new organization or into one of their own. Either button
 * sends goOn a newOrg flag, which the scenarios of this step turn into NewOrg or NewSphereOrg. The
 * select only changes local state; nothing is handed on before a button is pressed.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { getOwnOrgs } from '../../orgs/selectors';
import { useAppSelector } from '../../store/hooks';
import { COLOR_BLACK_LIGHT, COLOR_GREY_DARK, COLOR_GREY_NIGHT, SPACING_M } from '../../theme/theme';
import { Button } from '../../ui/buttons/Button';
import { type IconName, KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { buildOrgsSelectChoices } from '../builders';
import { FormSelect } from '../components/FormSelect';
import { WizardPage } from '../components/WizardPage';
import { useNetworkCreation } from '../NetworkCreationProvider';
import { needsManagerValidation } from '../rules';
import { useWizardStep } from '../useWizardStep';

export function OrgChoice() {
  const { t } = useTranslationContext();
  const { creationData } = useNetworkCreation();
  const goOn = useWizardStep('OrgChoice');
  const orgs = useAppSelector(getOwnOrgs);
  // Zero stands for no choice. An organization chosen earlier in the run is selected again.
  const [orgId, setOrgId] = useState(creationData.orgId ?? 0);
  const [isChanged, setIsChanged] = useState(false);

  // The fields are listed as undefined, not left out, so that merging this record over earlier
  // data clears what the choice of an existing organization had put there.
  const chooseNew = () =>
    goOn({
      newOrg: true,
      orgId: undefined,
      orgName: undefined,
      isManagerValidationNeeded: undefined,
    });

  const chooseExisting = () => {
    // The button is enabled once the select has been used, even if its value is zero, so an empty
    // choice has to be stopped here.
    if (orgId === 0) return;
    // An id that isn't in the store gives null, for which needsManagerValidation returns false.
    const org = orgs.byId[orgId] ?? null;
    // The manager flag has to be a real boolean: after SpherePrivacyChoice the scenarios compare
    // it with true and false, and undefined would match neither and throw.
    goOn({
      // A refused isolated sphere comes here too.
      hasOrg: true,
      newOrg: false,
      orgId,
      orgName: org?.name,
      isManagerValidationNeeded: needsManagerValidation(org),
    });
  };

  return (
    <WizardPage title={t('what-org-exist-or-new')}>
      <Way icon="add-org" label={t('to-new-org')} />
      <Button onPress={chooseNew}>{t('org-choice-new')}</Button>
      <View style={[styles.row, styles.or]}>
        <View style={styles.line} />
        <KvText style={styles.orText}>{t('or')}</KvText>
        <View style={styles.line} />
      </View>
      <Way icon="org-menu" label={t('to-existing-org')} />
      <FormSelect
        placeholder={t('org-choice-choose')}
        value={orgId}
        choices={buildOrgsSelectChoices(orgs, t)}
        onChange={(id) => {
          setOrgId(id);
          setIsChanged(true);
        }}
      />
      <Button disabled={orgId === 0 && !isChanged} onPress={chooseExisting}>
        {t('org-choice-existing')}
      </Button>
    </WizardPage>
  );
}

function Way({ icon, label }: { icon: IconName; label: string }) {
  return (
    <View style={styles.row}>
      <KvIcon name={icon} size={50} color={COLOR_GREY_NIGHT} />
      <KvText style={styles.way}>{label}</KvText>
    </View>
  );
}

/**
 * Both lines have flex 1 and share the free width equally, which keeps the word between them
 * centred.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACING_M },
  way: { flex: 1, fontSize: 16 },
  or: { marginVertical: SPACING_M },
  orText: { color: COLOR_BLACK_LIGHT },
  line: { flex: 1, height: 1, backgroundColor: COLOR_GREY_DARK },
});
