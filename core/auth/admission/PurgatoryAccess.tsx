/*
 * Refreshes a held user's admission and shows the step that applies. PurgatoryAccess starts three
 * requests, for the admission, the form replies and the identity, and their results come back
 * through the store. It waits with a spinner while a known form's replies are missing, then hands
 * over to AdmissionState, which turns the manager's decision and the form's state into a notice, a
 * button or nothing.
 */
import { useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet } from 'react-native';
import { loadIdentity } from '../../account/loadIdentity';
import { useConfigContext } from '../../config/ConfigProvider';
import { useCustomComponentsContext } from '../../config/CustomComponentsProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import {
  purgatoryActions,
  selectCanPassPurgatory,
  selectCasesPurgatory,
} from '../../session/purgatory';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { COLOR_GREY_NIGHT, SPACING_L } from '../../theme/theme';
import { Button } from '../../ui/buttons/Button';
import { useApiEffect } from '../../ui/hooks/useApiEffect';
import { KvText } from '../../ui/KvText';
import { Size, Spacer } from '../../ui/layout/Spacer';
import { type Opener, openRoute } from '../../ui/routes/openRoute';
import { textStyles } from '../../ui/styles/textStyles';
import { fetchRepliesOrgForm } from '../entryForm/requests';
import {
  getApprovedFormRepliesSelector,
  getApprovedFormSelector,
  getFetchedFormsReplies,
} from '../entryForm/selectors';
import { AdmissionNotice } from './AdmissionNotice';

/**
 * Kept outside the component so that the same object is passed on every render.
 */
const WHEN_SHOWN = { onFirstRender: true, onActiveState: true };

/** Where a held user's admission stands, and the way to the entry form. */
export function PurgatoryAccess() {
  const dispatch = useAppDispatch();
  const { components } = useCustomComponentsContext();
  const { config } = useConfigContext();
  // The configured id is text and is parsed in base 10, so '42' becomes 42.
  const orgId = Number.parseInt(config.env.GATE_ORG_ID, 10);
  const canPass = useAppSelector(selectCanPassPurgatory);
  // The first case alone decides the form. With no cases this is undefined, and the pending notice
  // can then show without waiting for replies.
  const formId = useAppSelector(selectCasesPurgatory)[0]?.form_id;
  const areRepliesFetched = useAppSelector(getFetchedFormsReplies);
  const Logo = components?.misc?.Logo;

  // Memoized, like the two callbacks below, so that useApiEffect gets a new function only when a
  // dependency changes.
  const checkAdmission = useCallback(
    () => dispatch(purgatoryActions.rootPurgatoryPassCheckedAsync()),
    [dispatch],
  );
  // Skipped once the user can pass, as the replies no longer matter then. The request asks for the
  // user's own replies.
  const loadReplies = useCallback(() => {
    if (canPass) return;
    dispatch(fetchRepliesOrgForm(orgId, formId, { only_my_replies: true, approval: false }));
  }, [dispatch, canPass, orgId, formId]);
  const reloadIdentity = useCallback(() => dispatch(loadIdentity()), [dispatch]);

  useApiEffect(checkAdmission, WHEN_SHOWN);
  useApiEffect(loadReplies, WHEN_SHOWN);
  // The identity is also reloaded on focus, unlike the other two, so returning to this screen from
  // another one refreshes it.
  useApiEffect(reloadIdentity, { ...WHEN_SHOWN, onFocus: true });

  // The spinner needs both a form id and missing replies. Without an id there is nothing to wait
  // for, and testing the replies alone could leave the spinner turning.
  return (
    <ScrollView contentContainerStyle={styles.page}>
      {Logo && <Logo />}
      {formId && !areRepliesFetched ? (
        <ActivityIndicator color={COLOR_GREY_NIGHT} />
      ) : (
        <AdmissionState orgId={orgId} formId={formId} />
      )}
    </ScrollView>
  );
}

/**
 * Checks run from final to open: a decision outranks the form, and the form is offered when
 * neither a decision nor a closed form stands in the way.
 */
function AdmissionState({ orgId, formId }: { orgId: number; formId?: number }) {
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  const navigation = useNavigation<Opener>();
  // Has three outcomes: true, false, or something else when nothing has been decided. Hence the
  // strict comparisons below, since a plain falsy test would show undecided users a refusal.
  const decision = useAppSelector((state) => getApprovedFormRepliesSelector(state, { formId }));
  // Only an explicit false counts as closed; an undefined answer leaves the form open.
  const isFormOpen = useAppSelector(
    (state) => getApprovedFormSelector(state, { formId }) !== false,
  );
  const app = config.env.APP_NAME;

  // An approved user sees nothing from this component.
  if (decision === true) return null;
  if (decision === false) return <AdmissionNotice name="purgatory-access-not-granted" />;
  if (!formId || !isFormOpen) return <AdmissionNotice name="purgatory-access-pending-validation" />;
  // Purgatory is a nested navigator, so the target screen and its own params travel inside the
  // outer params.
  const open = () =>
    openRoute(navigation, 'Purgatory', { screen: 'OrgFormModal', params: { orgId, formId } });
  return (
    <>
      <KvText style={textStyles.center}>{t('purgatory-intro', { app })}</KvText>
      <Spacer size={Size.XXL} />
      <Button onPress={open} style={styles.button}>
        {t('orgform-fill-form')}
      </Button>
    </>
  );
}

const styles = StyleSheet.create({
  page: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING_L,
    padding: SPACING_L,
  },
  button: { alignSelf: 'stretch' },
});
