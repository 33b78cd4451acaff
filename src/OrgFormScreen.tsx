import { type ParamListBase, useNavigation, useRoute } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useCallback, useEffect } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { AdmissionNotice } from '../core/auth/admission/AdmissionNotice';
import { SaveButton } from '../core/auth/components/SaveButton';
import { buildCustomForm, getFormSettings } from '../core/auth/entryForm/customForm';
import { OrgForm } from '../core/auth/entryForm/OrgForm';
import type { OrgFormRouteParams } from '../core/auth/entryForm/OrgFormScreen';
import { fetchOrgForm } from '../core/auth/entryForm/requests';
import { getFormByIdSelector, isOpenForm } from '../core/auth/entryForm/selectors';
import { useTranslationContext } from '../core/i18n/TranslationProvider';
import { fetchOrg, fetchSubOrganizations } from '../core/orgs/requests';
import { getOrgOptionsSelector, getSubOrganizations } from '../core/orgs/selectors';
import { useAppDispatch, useAppSelector } from '../core/store/hooks';
import { useWhenConnected } from '../core/store/reachability';
import { miscActions, selectError } from '../core/tables/appli';
import { COLOR_GREY_NIGHT } from '../core/theme/theme';
import { useFormEdit } from '../core/ui/forms/FormEditProvider';
import { FormPage } from '../core/ui/forms/FormPage';
import { HeaderLeft } from '../core/ui/headers/HeaderLeft';
import { KvText } from '../core/ui/KvText';
import { textStyles } from '../core/ui/styles/textStyles';

/** The gate organization's entry form: who fills it in may be let in. */
export function OrgFormScreen() {
  const { orgId, formId } = useRoute().params as OrgFormRouteParams;
  const { t } = useTranslationContext();
  const navigation = useNavigation<NativeStackNavigationProp<ParamListBase>>();
  const dispatch = useAppDispatch();
  const { isFormDirty } = useFormEdit();
  const form = useAppSelector((state) => getFormByIdSelector(state, { formId }));
  const settings = useAppSelector((state) =>
    getFormSettings(getOrgOptionsSelector(state, { orgId })),
  );
  const subOrganizations = useAppSelector(getSubOrganizations);
  const isReady = isOpenForm(form) && settings && subOrganizations.length > 0;
  const isLost = useAppSelector(selectError)?.message === 'no-connexion';
  const title = form?.name;

  const load = useCallback(() => {
    if (!orgId || !formId) return;
    dispatch(miscActions.clearError());
    dispatch(fetchOrgForm(orgId, formId));
    dispatch(fetchOrg(orgId));
    dispatch(fetchSubOrganizations(orgId, { mode: 'flat', filters: ['geoloc'] }));
  }, [dispatch, orgId, formId]);
  useEffect(load, [load]);
  useWhenConnected(() => {
    // What has been answered meanwhile stays as it is.
    if (!isReady) load();
  });

  useEffect(() => {
    navigation.setOptions({
      title,
      headerLeft: () => <HeaderLeft icon="chevron-left" iconSize={16} />,
    });
  }, [navigation, title]);

  if (!isReady) {
    return (
      <FormPage keepsTaps>
        <View style={styles.waiting}>
          {form?.approval === false ? (
            <AdmissionNotice name="purgatory-access-pending-validation" />
          ) : isLost ? (
            <KvText style={textStyles.center}>{t('error-no-connexion')}</KvText>
          ) : (
            <ActivityIndicator color={COLOR_GREY_NIGHT} />
          )}
        </View>
      </FormPage>
    );
  }
  return (
    <FormPage keepsTaps>
      <OrgForm
        orgId={orgId}
        form={buildCustomForm(form, settings, subOrganizations)}
        customFormSettings={settings}
      />
      <SaveButton disabled={!isFormDirty} style={styles.button}>
        {t('orgform-send-form')}
      </SaveButton>
    </FormPage>
  );
}

const styles = StyleSheet.create({
  waiting: { gap: 20, marginVertical: 50, marginHorizontal: 20 },
  button: { marginVertical: 20, marginHorizontal: 15 },
});
