import { ScrollView, StyleSheet, View } from 'react-native';
import { ORG_LAST_ADMIN } from '../../api/errorMessages';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { useIsPressed } from '../../store/press';
import { useLoad } from '../../store/useLoad';
import { useTestAccount } from '../../store/useTestAccount';
import { listOf } from '../../tables/entityTable';
import {
  COLOR_BLACK_LIGHT,
  COLOR_GREY_BG,
  COLOR_GREY_SEPARATOR,
  COLOR_WHITE_DEFAULT,
  FONT_BOLD,
  SPACING_L,
  SPACING_M,
  SPACING_S,
  SPACING_XS,
} from '../../theme/theme';
import { EmptyComponent } from '../../ui/EmptyComponent';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { Separator } from '../../ui/layout/Separator';
import { AdminsList } from '../AdminsList';
import { LeaveNetworkButton } from '../LeaveNetworkButton';
import { getOrgSelector } from '../selectors';
import { useOrgColor } from '../useOrgColor';
import { appointingInOrg, leave, leavingOrg, loadOrg, orgLoad, setAdmin } from './requests';

/** The last tab of a portal: who the organization is, and the way out of it. */
export function InfoPortal({ orgId }: { orgId: number }) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const { isTestAccount } = useTestAccount();
  const org = useAppSelector((state) => getOrgSelector(state, { orgId }));
  const color = useOrgColor(orgId);
  const { isWaiting, failure } = useLoad(orgLoad(orgId));
  // The home's record of an organization may lack its members.
  if (!org || (org.nb_of_members === undefined && (isWaiting || failure))) {
    return <EmptyComponent load={orgLoad(orgId)} onRetry={() => dispatch(loadOrg(orgId))} />;
  }

  const count = org.nb_of_members ?? 0;
  const admins = listOf(org.admins);
  return (
    <ScrollView style={styles.screen} contentContainerStyle={styles.blocks}>
      <View style={styles.card}>
        <View style={styles.identity}>
          <KvIcon name="org" size={50} color={color} />
          <KvText style={[styles.name, { color }]}>{org.name}</KvText>
          <KvText style={styles.count}>{`${count} ${t('common-members', { count })}`}</KvText>
        </View>
        <View style={styles.divider}>
          <Separator color={COLOR_GREY_SEPARATOR} size={1} />
        </View>
        <KvText role="heading" style={styles.heading}>
          {`${t('org-admins', { count: admins.length })} (${admins.length})`}
        </KvText>
        <AdminsList admins={admins} displayFullName />
      </View>
      {!isTestAccount && (
        <View style={styles.exit}>
          <LeaveOrgButton orgId={orgId} />
        </View>
      )}
    </ScrollView>
  );
}

function LeaveOrgButton({ orgId }: { orgId: number }) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const isLeaving = useIsPressed(leavingOrg(orgId));
  const isAppointing = useIsPressed(appointingInOrg(orgId));
  return (
    <LeaveNetworkButton
      label={t('org-leave')}
      warning={t('alert-leave-org')}
      lastAdminWord={ORG_LAST_ADMIN}
      successorDialog={{
        title: t('org-add-admin'),
        description: t('org-leave-need-new-admin'),
        label: t('org-leave-choice-new-admin'),
        orgId,
      }}
      isBusy={isLeaving || isAppointing}
      onLeave={(onLeft, onRefused) => dispatch(leave(orgId, onLeft, onRefused))}
      onAppoint={(login, after) => dispatch(setAdmin({ orgId, login }, after))}
    />
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: COLOR_GREY_BG },
  blocks: { gap: SPACING_S, paddingBottom: SPACING_S },
  card: { paddingTop: 24, paddingBottom: SPACING_L, backgroundColor: COLOR_WHITE_DEFAULT },
  identity: { alignItems: 'center', gap: SPACING_XS, paddingHorizontal: SPACING_M },
  name: { fontSize: 20, textAlign: 'center' },
  count: { fontSize: 14, color: COLOR_BLACK_LIGHT },
  divider: { paddingVertical: SPACING_L, paddingHorizontal: SPACING_M },
  heading: { marginBottom: SPACING_M, fontFamily: FONT_BOLD, fontSize: 14, textAlign: 'center' },
  exit: { padding: SPACING_M, backgroundColor: COLOR_WHITE_DEFAULT },
});
