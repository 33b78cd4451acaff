/*
 * Lets the user fill in, save and delete one of their own profiles, picked by the type and entity
 * in the route. The outer screen only turns the route into an owner; the form below it reads the
 * store through that owner and takes fields, edits and submission from useProfileForm. Until the
 * template is loaded, an empty view with a retry stands in place of the fields. Saving starts from
 * a header button that lives outside the form's own tree, so an effect keeps that button in step
 * with the form.
 */
import { CommonActions, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import type { RootState } from '../../store/rootReducer';
import { useLoad } from '../../store/useLoad';
import {
  isOrganizationProfileEntity,
  type ProfileOwner,
  type ProfileType,
} from '../../tables/profilesV2';
import { COLOR_WHITE_DEFAULT, SPACING_L, SPACING_M } from '../../theme/theme';
import { EmptyComponent } from '../../ui/EmptyComponent';
import { FormPage } from '../../ui/forms/FormPage';
import { HeaderRight } from '../../ui/headers/HeaderRight';
import { RecordBoundary } from '../../ui/RecordBoundary';
import { openRoute } from '../../ui/routes/openRoute';
import type { ScreenProps } from '../../ui/routes/useClosing';
import { useLeaveGuard } from '../../ui/routes/useLeaveGuard';
import { Explanation } from './Explanation';
import { DeleteProfileButton } from './form/DeleteProfileButton';
import { FormField } from './form/FormField';
import { FormHeader } from './form/FormHeader';
import { customFieldsOf } from './form/formValues';
import { useProfileForm } from './form/useProfileForm';
import { useProfileLoading } from './form/useProfileLoading';
import { deleteProfile, ownProfileName } from './requests';
import { getProfileSelector, isProfileCreated, isTemplateLoadedSelector } from './selectors';

export type EditProfileRouteParams = ProfileOwner & {
  type: ProfileType;
  /** Its network has no profile of the user yet: it is created as soon as its template is there. */
  isNew?: boolean;
};

export function EditProfile({ route }: ScreenProps<EditProfileRouteParams>) {
  // Callers that open an existing profile may leave isNew out, as the links and rows of MyProfiles
  // do.
  const { type, entity, isNew = false } = route.params;
  const owner = { type, entity };
  // Opened again for another profile, the screen starts afresh.
  return <ProfileForm key={ownProfileName(owner)} owner={owner} isNew={isNew} />;
}

function ProfileForm({ owner, isNew }: { owner: ProfileOwner; isNew: boolean }) {
  const { t } = useTranslationContext();
  const { locale } = useConfigContext().config.native;
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  // One name serves the remount key, the running state and the empty view, so all three follow the
  // same profile's load.
  const load = ownProfileName(owner);
  const { isRunning } = useLoad(load);
  const hasFields = useAppSelector((state) => isTemplateLoadedSelector(state, owner));
  const isCreated = useAppSelector((state) => isProfileCreated(state, owner));
  const isDeletable = useAppSelector((state) => canDelete(state, owner));
  const form = useProfileForm(owner);
  // Taken out of the form so that the header effect depends on these two values and not on the
  // whole form object.
  const { isSubmitDisabled, triggerSubmit } = form;
  const reload = useProfileLoading(owner, isNew);
  const leaveUnasked = useLeaveGuard(form.hasEdits, 'CancelProfileEditionModal');

  // The navigator keeps the button it was last given. Without a new setOptions after a change of
  // label, disabled state or submit function, a press would still run the old closure.
  useEffect(() => {
    const save = () => {
      triggerSubmit();
      Keyboard.dismiss();
    };
    navigation.setOptions({
      headerRight: () => (
        <HeaderRight label={t('save')} disabled={isSubmitDisabled} onPress={save} />
      ),
    });
  }, [navigation, t, isSubmitDisabled, triggerSubmit]);

  // Once the profile exists, every way back leads to the list, not to the choice of its network.
  useEffect(() => {
    // Both conditions are needed: an existing profile is created from the start and must leave the
    // stack alone. With the routes MyProfiles, AddProfile, EditProfile the filter leaves two, so
    // the index becomes 1 and still points at this screen. If AddProfile is not in the stack, the
    // routes stay as they were.
    if (!isNew || !isCreated) return;
    navigation.dispatch((state) => {
      const routes = state.routes.filter(({ name }) => name !== 'AddProfile');
      return CommonActions.reset({ ...state, routes, index: routes.length - 1 });
    });
  }, [navigation, isNew, isCreated]);

  // Leaving goes through leaveUnasked because the edits of a profile about to be deleted need no
  // question. Nothing here waits for the deletion to end.
  const remove = () => {
    leaveUnasked(() => openRoute(navigation, 'MyProfiles'));
    dispatch(deleteProfile(owner, locale));
  };

  // The text's key is built from the type in lower case; when the text is empty, no explanation is
  // shown.
  const info = t(`${owner.type?.toLowerCase()}-profile-info`, { defaultValue: '' });
  // The header shows progress only while fields are on screen, for a reload or a save. Before
  // that, EmptyComponent gets the load itself.
  return (
    <View style={styles.page}>
      <FormHeader {...owner} isLoading={hasFields && (isRunning || form.isSaving)} />
      {hasFields ? (
        <FormPage keepsTaps style={styles.column}>
          {!!info && <Explanation text={info} style={styles.info} />}
          {form.fields.map((field) => (
            <RecordBoundary key={field.name} record={field}>
              <FormField
                field={field}
                edited={form.edits.get(field.name)}
                entity={owner.entity}
                onChange={form.setValue}
              />
            </RecordBoundary>
          ))}
          {isDeletable && <DeleteProfileButton disabled={form.isSaving} onAccept={remove} />}
        </FormPage>
      ) : (
        <EmptyComponent load={load} message={t('miniprofileModal-not-found')} onRetry={reload} />
      )}
    </View>
  );
}

/** A network that gives roles or has fields of its own needs its members' profiles. */
function canDelete(state: RootState, owner: ProfileOwner) {
  const { entity } = owner;
  // Personal profiles have no entity and so can't be deleted, nor can a profile that doesn't exist
  // yet.
  if (!entity || !isProfileCreated(state, owner)) return false;
  // Roles count only for organizations; a sphere gets an empty list and is judged by its custom
  // fields alone. An organization with two roles gives !2, which is false, so the button stays
  // away.
  const roles = isOrganizationProfileEntity(entity) ? state.orgs.byId[entity.id]?.roles : [];
  const items = getProfileSelector(state, owner)?.items ?? [];
  return !roles?.length && customFieldsOf(items).length === 0;
}

/**
 * The info style takes away the side and bottom padding that Explanation brings, since the column
 * already has its own at the sides.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: COLOR_WHITE_DEFAULT },
  column: { paddingHorizontal: SPACING_M, paddingBottom: SPACING_L },
  info: { paddingHorizontal: 0, paddingBottom: 0 },
});
