import { useNavigation } from '@react-navigation/native';
import { Feature } from '../config/appConfig';
import { useConfigContext } from '../config/ConfigProvider';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { openSphere, openSphereUnder } from '../spheres/openSphere';
import { getAdmins } from '../spheres/settings/requests';
import { useAppDispatch } from '../store/hooks';
import { showFailure } from '../ui/dialogs/showFailure';
import { goHome } from '../ui/routes/goHome';
import { openRoute } from '../ui/routes/openRoute';
import { buildOrgSpheresPicture, getGlobalSphereForOrg } from './builders';
import { useNetworkCreation } from './NetworkCreationProvider';
import { uploadOrgLogo, uploadSphereImage } from './pictureUploads';
import { createOrgWithSpheres, createSphere } from './requests';
import { getNetworkCreationError, getNextScreen, type Step } from './scenarios';
import type { NetworkCreationData } from './types';
import { closeSteps, getRun, isWizardShown } from './wizardRun';

/**
 * How a step hands in its fields. The scenarios say what follows: another step, or the creation,
 * whose refusal they are asked about again.
 */
export function useWizardStep(step: Step) {
  const { t } = useTranslationContext();
  const { isFeatureEnabled } = useConfigContext();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const { setCreationData, removeCreationData } = useNetworkCreation();

  /** Nobody is invited into a sphere that awaits a manager. */
  const invites =
    step !== 'ManagerPendingValidation' && !isFeatureEnabled(Feature.INVITATIONS_DISABLED);

  const finish = (run: string | undefined, externalId: string | undefined) => {
    const openRun = getRun(navigation);
    // The record belongs to a run that has begun meanwhile.
    if (openRun && openRun !== run) return;
    removeCreationData();
    if (!openRun) return;
    // Whoever has left the wizard stays where they are, and doesn't come back to emptied steps.
    if (!isWizardShown(navigation)) return navigation.dispatch(closeSteps);
    goHome(navigation);
    if (!externalId) return;
    if (!invites) return openSphere(navigation, externalId);
    const params = { externalId, isFromNetworkCreation: true };
    openSphereUnder(navigation, externalId, { name: 'NewInvitation', params });
  };

  const afterRefusal = (record: NetworkCreationData) => (message: string) => {
    showFailure({ name: 'DomainError', message: getNetworkCreationError(message) }, t);
    // Whoever has left the step meanwhile is not fetched back.
    if (!navigation.isFocused()) return;
    const { nextScreen, extra } = getNextScreen(step, record, message);
    if (nextScreen === 'HomeBottomTab') goHome(navigation);
    // A refusal that the scenarios don't name leaves the user on the step.
    else if (nextScreen !== 'SphereBottomTab') openRoute(navigation, nextScreen, extra);
  };

  const sphereCreation = (record: NetworkCreationData, run: string | undefined) =>
    createSphere(
      record,
      ({ external_id }) => {
        finish(run, external_id);
        if (record.sphereImage) dispatch(uploadSphereImage(external_id, record.sphereImage));
      },
      afterRefusal(record),
    );

  const orgCreation = (record: NetworkCreationData, run: string | undefined) =>
    createOrgWithSpheres(
      record,
      (org) => {
        const globalId = getGlobalSphereForOrg(org)?.external_id;
        if (globalId) dispatch(getAdmins(globalId));
        finish(run, globalId);
        if (record.orgImage) dispatch(uploadOrgLogo(org.id, record.orgImage));
        for (const picture of buildOrgSpheresPicture(org, record.orgSpheres)) {
          dispatch(uploadSphereImage(picture.external_id, picture));
        }
      },
      afterRefusal(record),
    );

  return (changes: NetworkCreationData) => {
    const record = setCreationData(changes);
    const { nextScreen } = getNextScreen(step, record);
    const creation = step === 'SpheresCreation' ? orgCreation : sphereCreation;
    if (nextScreen !== 'SphereBottomTab') openRoute(navigation, nextScreen);
    else dispatch(creation(record, getRun(navigation)));
  };
}
