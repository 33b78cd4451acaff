/*
 * Lets the user choose between a private and a public sphere, and whether its history is visible.
 * The record gives the target organization, and a rule asked about that organization decides
 * whether the public choice is drawn at all. Both answers stay in local state until the button
 * passes them to goOn, which stores them and opens the next step or starts the creation.
 */
import { useState } from 'react';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { getOrgSelector } from '../../orgs/selectors';
import { useAppSelector } from '../../store/hooks';
import { Spacer } from '../../ui/layout/Spacer';
import { CreateButton } from '../components/CreateButton';
import { ExplainedSwitch } from '../components/ExplainedSwitch';
import { SelectedButton } from '../components/SelectedButton';
import { WizardPage } from '../components/WizardPage';
import { useNetworkCreation } from '../NetworkCreationProvider';
import { canCreatePublicSphere, getTargetOrgId } from '../rules';
import { useWizardStep } from '../useWizardStep';

const ABOUT_HISTORY = {
  i18nTitle: 'what-sphere-history-title',
  i18nDesc: 'sphere-history-desc',
  imageName: 'visuel-historique',
};

export function SpherePrivacyChoice() {
  const { t } = useTranslationContext();
  const { creationData } = useNetworkCreation();
  const goOn = useWizardStep('SpherePrivacyChoice');
  const orgId = getTargetOrgId(creationData);
  const mayBePublic = useAppSelector((state) =>
    canCreatePublicSphere(getOrgSelector(state, { orgId })),
  );
  // Holds the wish, not the outcome. If the public option was pressed and mayBePublic then turns
  // false, isPublicSphere is false and the private button shows as selected, without any state to
  // reset.
  const [wantsPublic, setWantsPublic] = useState(false);
  const [isHistoryVisible, setIsHistoryVisible] = useState(true);
  // A refusal may lead to another organization, and from there back to this screen.
  const isPublicSphere = wantsPublic && mayBePublic;

  // Without a target organization isManagerValidationNeeded goes in as false, whatever the record
  // held. With one, a value that is still missing becomes false too.
  const validate = () =>
    goOn({
      isPublicSphere,
      isHistoryVisible,
      isManagerValidationNeeded: orgId !== undefined && !!creationData.isManagerValidationNeeded,
      // Only the step after this one asks, and its earlier answer was about another organization.
      isSphereVisible: undefined,
    });

  return (
    <WizardPage
      title={t('what-sphere-privacy')}
      footer={<CreateButton label={t('validate')} onPress={validate} />}
    >
      <SelectedButton
        icon="lock"
        title={t('only-members')}
        text={t('sphere-private-description')}
        isSelected={!isPublicSphere}
        onPress={() => setWantsPublic(false)}
      />
      {mayBePublic && (
        <>
          <Spacer />
          <SelectedButton
            icon="public"
            title={t('all-users')}
            text={t('sphere-public-description')}
            isSelected={isPublicSphere}
            onPress={() => setWantsPublic(true)}
          />
        </>
      )}
      <ExplainedSwitch
        label={t('make-history-visible')}
        value={isHistoryVisible}
        onChange={setIsHistoryVisible}
        moreInfo={ABOUT_HISTORY}
      />
    </WizardPage>
  );
}
