/*
 * Holds one form behind two wizard screens, for a sphere on its own and for a sphere inside an
 * organization. Its fields start from the creation data where that has an answer, and validating
 * hands them to goOn under the step name of the screen in use. When the wizard returns here
 * because the platform refused the name, the route's fieldInError marks that name and focuses its
 * field.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import type { TextInputInstance } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { Button } from '../../ui/buttons/Button';
import type { ScreenProps } from '../../ui/routes/useClosing';
import { getDefaultKind, getKindIds, isKindChosen, plainIcon } from '../builders';
import { KindFields } from '../components/KindFields';
import { OtherWayLink } from '../components/OtherWayLink';
import { TextField } from '../components/TextField';
import { WizardPage } from '../components/WizardPage';
import { NetworkIconCustomisable } from '../icon/NetworkIconCustomisable';
import { useNetworkCreation } from '../NetworkCreationProvider';
import { descriptionError, nameError } from '../rules';
import type { NetworkCreationStepRouteParams } from '../types';
import { useWizardStep } from '../useWizardStep';

type Props = ScreenProps<NetworkCreationStepRouteParams>;

/**
 * The flag fixes the step name, the labels and whether the kind is asked, so the two screens can
 * share all the rest.
 */
export const NewIsolatedSphere = (props: Props) => <SphereForm {...props} isIsolated />;
export const NewSphereOrg = (props: Props) => <SphereForm {...props} isIsolated={false} />;

/** An isolated sphere is a network of its own: it also says what it is for, and how large. */
function SphereForm({ route, isIsolated }: Props & { isIsolated: boolean }) {
  const { t } = useTranslationContext();
  const { primary } = useConfigContext().config.color;
  const navigation = useNavigation();
  const { creationData } = useNetworkCreation();
  const goOn = useWizardStep(isIsolated ? 'NewIsolatedSphere' : 'NewSphereOrg');
  const [icon, setIcon] = useState(plainIcon(primary));
  const [kind, setKind] = useState(() => getDefaultKind(creationData));
  const [name, setName] = useState(creationData.sphereName ?? '');
  const [description, setDescription] = useState(creationData.sphereDescription ?? '');
  // Kept apart from nameError, which judges only the text: a name can be well formed and still be
  // refused by the platform.
  const [isNameRefused, setIsNameRefused] = useState(false);
  const nameInput = useRef<TextInputInstance>(null);
  const fieldInError = route.params?.fieldInError;

  // Depends on fieldInError alone, so that typing, which renders the form again, neither brings
  // the mark back nor takes the focus from the description.
  useEffect(() => {
    if (fieldInError !== 'sphereName') return;
    setIsNameRefused(true);
    nameInput.current?.focus();
  }, [fieldInError]);

  // In an organization no kind is asked, so the form is never locked there.
  const isLocked = isIsolated && !isKindChosen(kind);
  // A refused name blocks the button until its field is edited, even though the text passes the
  // other checks.
  const isValid = !isLocked && !isNameRefused && !nameError(name) && !descriptionError(description);

  // hasOrg is written here because getTargetOrgId reads it: false makes createSphere ignore an
  // organization chosen earlier. Inside an organization the last spread is of `false`, which adds
  // no keys, so no kind ids are passed on.
  const validate = () =>
    goOn({
      hasOrg: !isIsolated,
      sphereColor: icon.color,
      sphereImage: icon.source,
      sphereName: name.trim(),
      sphereDescription: description,
      ...(isIsolated && getKindIds(kind, creationData)),
    });

  const { orgName = '' } = creationData;
  return (
    <WizardPage title={t(isIsolated ? 'new-isolated-sphere' : 'new-sphere-in-org', { orgName })}>
      <NetworkIconCustomisable type="sphere" value={icon} onChange={setIcon} />
      {isIsolated && <KindFields kind={kind} onChange={setKind} />}
      <TextField
        ref={nameInput}
        placeholder={t('your-sphere-name')}
        value={isLocked ? '' : name}
        onChangeText={(text) => {
          setName(text);
          // The refusal was about the former text, so an edit lifts it and leaves the new name to
          // nameError.
          setIsNameRefused(false);
        }}
        disabled={isLocked}
        error={nameError(name)}
        isRefused={isNameRefused}
      />
      <TextField
        multiline
        placeholder={t('description')}
        value={description}
        onChangeText={setDescription}
        disabled={isLocked}
        error={descriptionError(description)}
      />
      <Button disabled={!isValid} onPress={validate}>
        {t(isIsolated ? 'validate' : 'continue')}
      </Button>
      <OtherWayLink
        icon="chevron-left"
        label={t(isIsolated ? 'choose-new-org' : 'choose-another-org')}
        onPress={() => navigation.goBack()}
      />
    </WizardPage>
  );
}
