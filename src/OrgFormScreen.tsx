import { type ParamListBase, useNavigation, useRoute } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useCallback, useEffect } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { buildCustomForm, getFormSettings } from '../core/auth/entryForm/customForm';
import { EntryFormPage } from '../core/auth/entryForm/EntryFormPage';
import { OrgForm } from '../core/auth/entryForm/OrgForm';
import type { OrgFormRouteParams } from '../core/auth/entryForm/OrgFormScreen';
import { fetchOrgForm } from '../core/auth/entryForm/requests';
import {
  getFormByIdSelector,
  getIsSendingForms,
  isOpenForm,
} from '../core/auth/entryForm/selectors';
import { useFormEdit } from '../core/auth/FormEditProvider';
import { useTranslationContext } from '../core/i18n/TranslationProvider';
import { fetch, fetchSubOrganizations } from '../core/orgs/requests';
import { getOptionsSelector, getSubOrganizations } from '../core/orgs/selectors';
import { useAppDispatch, useAppSelector } from '../core/store/hooks';
import { miscActions } from '../core/store/sections/appli';
import { COLOR_WHITE_DEFAULT } from '../core/theme/theme';
import { Button } from '../core/ui/Button';
import { HeaderLeft } from '../core/ui/HeaderLeft';
import { KvText } from '../core/ui/KvText';
import { useApiEffect } from '../core/ui/useApiEffect';

/** The gate organization's entry form: who fills it in may be let in. */
export function OrgFormScreen() {
  const { orgId, formId } = useRoute().params as OrgFormRouteParams;
  const { t } = useTranslationContext();
  const navigation = useNavigation<NativeStackNavigationProp<ParamListBase>>();
  const dispatch = useAppDispatch();
  const { isFormDirty, saveForm } = useFormEdit();
  const form = useAppSelector((state) => getFormByIdSelector(state, { formId }));
  const isSending = useAppSelector(getIsSendingForms);
  const settings = useAppSelector((state) => getFormSettings(getOptionsSelector(state, { orgId })));
  const subOrganizations = useAppSelector(getSubOrganizations);
  const title = form?.name;

  const load = useCallback(() => {
    if (!orgId || !formId) return;
    dispatch(fetchOrgForm(orgId, formId));
    dispatch(fetch(orgId));
    dispatch(fetchSubOrganizations(orgId, { mode: 'flat', filters: ['geoloc'] }));
  }, [dispatch, orgId, formId]);
  useApiEffect(load, { onFirstRender: true, onActiveState: true });

  useEffect(() => {
    navigation.setOptions({
      title,
      headerLeft: () => <HeaderLeft icon="chevron-left" iconSize={16} />,
    });
  }, [navigation, title]);

  const isReady = isOpenForm(form) && settings && subOrganizations.length > 0;
  if (!isReady) {
    return (
      <EntryFormPage>
        <ActivityIndicator style={styles.spinner} />
      </EntryFormPage>
    );
  }
  const send = () => {
    if (isSending) return;
    dispatch(miscActions.clearError());
    saveForm?.();
  };
  return (
    <EntryFormPage>
      <OrgForm
        orgId={orgId}
        form={buildCustomForm(form, settings, subOrganizations)}
        customFormSettings={settings}
      />
      <Button
        disabled={!isFormDirty}
        loading={isSending}
        loadingProps={{ color: COLOR_WHITE_DEFAULT }}
        onPress={send}
        style={styles.button}
      >
        <KvText style={styles.label}>{t('orgform-send-form')}</KvText>
      </Button>
    </EntryFormPage>
  );
}

const styles = StyleSheet.create({
  spinner: { marginVertical: 50 },
  button: { height: 45, marginVertical: 20, marginHorizontal: 15 },
  label: { color: COLOR_WHITE_DEFAULT, fontSize: 17 },
});
