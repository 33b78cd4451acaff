/*
 * Lists the user's own profiles: the public one, those of networks, then the enhanced one, each
 * leading to EditProfile. On mount and on pull it requests the profiles and the summary together,
 * and everything shown is then read from the store. A user with a single organization gets one
 * link in place of the list and the button for new profiles, even before that profile exists. The
 * empty view covers both a list with nothing in it and a failed load.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { isGateConnexion } from '../../api/restClient';
import { useConfigContext } from '../../config/ConfigProvider';
import { RefreshControl } from '../../device/views/RefreshControl';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { getSummary } from '../../orgs/summary';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { useLoad } from '../../store/useLoad';
import { getProfileKey, ProfileType, type ProfileV2 } from '../../tables/profilesV2';
import {
  COLOR_GREY_NIGHT,
  COLOR_GREY_SEPARATOR,
  COLOR_WHITE_DEFAULT,
  SPACING_L,
  SPACING_M,
  SPACING_S,
} from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { EmptyComponent } from '../../ui/EmptyComponent';
import { useMount } from '../../ui/hooks/useMount';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { SubHeader } from '../../ui/layout/SubHeader';
import { openRoute } from '../../ui/routes/openRoute';
import { Explanation } from './Explanation';
import { NetworkName } from './NetworkName';
import { getNewProfiles, getSingleOrganization, organizationStub } from './newProfiles';
import { fetchMyProfiles, MY_PROFILES_LOAD } from './requests';
import { getProfilesSelector } from './selectors';

export function MyProfiles() {
  const { t } = useTranslationContext();
  const { locale } = useConfigContext().config.native;
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const profiles = useAppSelector(getProfilesSelector);
  const isSingle = useAppSelector((state) => getSingleOrganization(state) !== undefined);
  const { failure, isDone } = useLoad(MY_PROFILES_LOAD);
  const [isRefresh, setIsRefresh] = useState(false);
  const [hasAnswered, setHasAnswered] = useState(false);
  // Setting state while rendering is allowed here because the condition turns false at once, so it
  // happens a single time. The flag then stays true when a later load resets isDone, which keeps
  // the single organization's link in place during a reload.
  if (isDone && !hasAnswered) setHasAnswered(true);

  // Both requests start together, and the returned promise resolves when the two are done.
  const load = () => Promise.all([dispatch(fetchMyProfiles(locale)), dispatch(getSummary())]);
  // Only a pull sets isRefresh. The first load leaves it false, so the empty view can show; during
  // a pull that view is hidden and the pull indicator stands alone.
  const refresh = async () => {
    setIsRefresh(true);
    await load();
    setIsRefresh(false);
  };
  useMount(() => {
    load();
  });
  // The title depends on the store, so it is set again once the number of organizations is known
  // or changes.
  useEffect(() => {
    navigation.setOptions({ title: t(isSingle ? 'my-profile' : 'my-profiles') });
  }, [navigation, t, isSingle]);

  // The link shows only if the store holds a profile of this type. It opens with a null entity,
  // which is what marks a personal profile.
  const personal = (type: ProfileType, title: string) =>
    profiles.some((profile) => profile.type === type) && (
      <>
        <SubHeader
          text={t(title)}
          icon="chevron-left"
          onPress={() => openRoute(navigation, 'EditProfile', { type, entity: null })}
        />
        <Explanation text={t(`${title}-description`)} />
      </>
    );
  // A single organization's link stands without any profile, once it is known that there is none.
  const isEmpty = profiles.length === 0 && !(isSingle && hasAnswered);
  // Take a single organization and no profiles: before the first answer isEmpty is true and the
  // empty view fills the page; afterwards it is false and the link appears. With several
  // organizations and no profiles it stays true. A failure shows the empty view below whatever
  // profiles are already there.
  return (
    <View style={styles.page}>
      <ScrollView
        refreshControl={
          <RefreshControl refreshing={isRefresh} onRefresh={refresh} color={COLOR_GREY_NIGHT} />
        }
        contentContainerStyle={isEmpty && styles.empty}
      >
        {personal(ProfileType.PUBLIC, 'public-profile')}
        {!isEmpty && <NetworkProfiles profiles={profiles.filter(({ entity }) => entity)} />}
        {personal(ProfileType.ENHANCED, 'enhanced-profile')}
        {(isEmpty || failure) && !isRefresh && (
          <EmptyComponent
            load={MY_PROFILES_LOAD}
            message={t('miniprofileModal-not-found')}
            onRetry={load}
          />
        )}
      </ScrollView>
    </View>
  );
}

/**
 * Gets only profiles with an entity. It shows either the single organization's link or one row for
 * each profile, not both.
 */
function NetworkProfiles({ profiles }: { profiles: ProfileV2[] }) {
  const { t } = useTranslationContext();
  const { primary } = useConfigContext().config.color;
  const navigation = useNavigation();
  const organization = useAppSelector(getSingleOrganization);
  const canCreateProfile = useAppSelector((state) => getNewProfiles(state).length > 0);
  if (!organization && profiles.length === 0) return null;

  // Rows leave isNew undefined, which EditProfile reads as false, since a listed profile already
  // exists.
  const edit = ({ type, entity }: ProfileV2, isNew?: boolean) =>
    openRoute(navigation, 'EditProfile', { type, entity, isNew });
  // The stub is made from the organization and not from a stored profile, so its key is looked up
  // in the list: found means edit, not found means that EditProfile has to create it.
  const editSingle = (stub: ProfileV2) =>
    edit(stub, !profiles.map(getProfileKey).includes(getProfileKey(stub)));
  const gateText = organization
    ? 'organizations-profiles-description-gate'
    : 'organization-profile-description-gate';
  // The count only chooses between the singular and the plural heading; 2 stands for any number of
  // organizations. For a single one the plus icon is hidden.
  return (
    <View style={styles.section}>
      <SubHeader
        text={t('organizations-profiles', { count: organization ? 1 : 2 })}
        icon="plus"
        iconColor={primary}
        showIcon={!organization}
        disabled={!canCreateProfile}
        actionLabel={t('create-new-profile')}
        onPress={() => openRoute(navigation, 'AddProfile')}
      />
      <Explanation text={t(isGateConnexion() ? gateText : 'organizations-profiles-description')} />
      {organization ? (
        <Touchable onPress={() => editSingle(organizationStub(organization))} style={styles.link}>
          <KvText style={{ color: primary }}>{t('update-your-profile')}</KvText>
        </Touchable>
      ) : (
        profiles.map((profile, index) => (
          <Touchable
            key={getProfileKey(profile)}
            onPress={() => edit(profile)}
            style={[styles.row, index === 0 && styles.first]}
          >
            <NetworkName owner={profile} />
            <KvIcon name="chevron-right" size={15} color={COLOR_GREY_NIGHT} />
          </Touchable>
        ))
      )}
    </View>
  );
}

/**
 * Rows draw their bottom border, so only the first needs one on top as well; borders on both sides
 * of each row would double the lines between them.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: COLOR_WHITE_DEFAULT },
  empty: { flexGrow: 1 },
  section: { paddingBottom: SPACING_L },
  link: { justifyContent: 'center', minHeight: 44, paddingHorizontal: SPACING_M },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_S,
    height: 50,
    paddingHorizontal: SPACING_M,
    borderBottomWidth: 1,
    borderColor: COLOR_GREY_SEPARATOR,
  },
  first: { borderTopWidth: 1 },
});
