import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { UserList } from '../../profiles/components/UserList';
import { UserListItem } from '../../profiles/components/UserListItem';
import { getProfile } from '../../profiles/selectors';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import type { SphereMember } from '../../tables/members';
import { COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { EmptyComponent } from '../../ui/EmptyComponent';
import { HeaderDoubleIconRight } from '../../ui/headers/HeaderDoubleIconRight';
import { openRoute } from '../../ui/routes/openRoute';
import type { ScreenProps } from '../../ui/routes/useClosing';
import type { SphereRouteParams } from '../openSphere';
import { isEnabled, Settings } from '../options';
import { getOptions, optionsLoad } from '../requests';
import { getOptionsSelector, getOrgIdSelector } from '../selectors';
import { membersLoad } from './requests';
import { OrgRight, SphereRight } from './rights';
import { useMembers } from './useMembers';

export function MemberList({ route }: ScreenProps<SphereRouteParams>) {
  const { externalId } = route.params;
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const options = useAppSelector((state) => getOptionsSelector(state, { externalId }));
  const isListed = isEnabled(options, Settings.SHOW_LIST_MEMBERS);
  const { data, total, refresh, askNext, askAgain, askFresh } = useMembers(externalId, isListed);

  useLayoutEffect(() => {
    navigation.setOptions({
      title: t(isListed && total > 0 ? 'sphereNav-members' : 'sphereNav-just-members', { total }),
      headerRight: () => isListed && <HeaderIcons externalId={externalId} />,
    } as object);
  }, [navigation, externalId, isListed, total, t]);

  if (Object.keys(options).length === 0) {
    return (
      <View style={styles.screen}>
        <EmptyComponent
          load={optionsLoad(externalId)}
          message={t('membersList-not-available')}
          onRetry={() => dispatch(getOptions({ externalId }))}
        />
      </View>
    );
  }
  return (
    <View style={styles.screen}>
      <UserList
        data={data}
        renderItem={({ item }) => <Member member={item} externalId={externalId} />}
        load={membersLoad(externalId)}
        emptyMessage={t('common-no-result')}
        showListMembers={isListed}
        isRefresh={refresh}
        onRefresh={askFresh}
        onRetry={askAgain}
        onEndReached={askNext}
      />
    </View>
  );
}

function HeaderIcons({ externalId }: SphereRouteParams) {
  const navigation = useNavigation();
  const orgId = useAppSelector((state) => getOrgIdSelector(state, { externalId })) ?? undefined;
  const canInvite = useAppSelector((state) => getProfile(state, externalId).can_invite);
  const search = () =>
    openRoute(navigation, 'UnifiedSearch', {
      scope: 'SPHERE',
      category: 'people',
      orgId,
      sphereId: externalId,
    });
  const invite = () => openRoute(navigation, 'NewInvitation', { externalId }, externalId);
  return (
    <HeaderDoubleIconRight
      firstIcon={{ icon: 'search', iconSize: 22, onPress: search }}
      secondIcon={canInvite ? { icon: 'add-person', iconSize: 24, onPress: invite } : undefined}
    />
  );
}

function Member({ member, externalId }: { member: SphereMember; externalId: string }) {
  const { avatar, login, firstname, lastname, macaron_role: role, rights } = member;
  return (
    <UserListItem
      id={externalId}
      personData={{
        avatar,
        login,
        fullName: firstname && lastname ? `${firstname} ${lastname.toUpperCase()}` : '',
        roles: role?.label ? [role] : undefined,
        isOrgAdmin: rights?.organization?.includes(OrgRight.MANAGER),
        isSphereAdmin: rights?.sphere?.includes(SphereRight.ADMIN),
      }}
    />
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: COLOR_WHITE_DEFAULT } });
