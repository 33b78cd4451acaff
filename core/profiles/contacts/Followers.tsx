/*
 * Lists the user's contacts and offers the removal of each in the menu of their profile. The
 * contacts are read from the store and fetched on mount, on a pull and on a retry. A removal runs
 * under a key made from the login, and the contact's row watches that key to disable itself and
 * show a spinner meanwhile.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { useIsPressed } from '../../store/press';
import type { Follower } from '../../tables/followers';
import { getFirstSummaryOrgIdSelector } from '../../tables/summary';
import { COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { DropDownHolder } from '../../ui/dialogs/DropDownHolder';
import { useMount } from '../../ui/hooks/useMount';
import { UserList } from '../components/UserList';
import { UserListItem } from '../components/UserListItem';
import { ORG_PROFILE, type ProfileAction } from '../openProfile';
import { FOLLOWERS_LOAD, followerPress, listFollowers, removeFromFollowers } from './requests';

/** The user's contacts. */
export function Followers() {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const contacts = useAppSelector(({ followers }) => followers.data);
  // Set by a pull alone, so the first load and a retry show the list's own placeholder and not the
  // pull spinner.
  const [isRefresh, setIsRefresh] = useState(false);

  useMount(() => {
    dispatch(listFollowers());
  });
  // The flag is lowered only after the awaited dispatch, which keeps the pull spinner up for as
  // long as the request takes.
  const refresh = async () => {
    setIsRefresh(true);
    await dispatch(listFollowers());
    setIsRefresh(false);
  };

  return (
    <View style={styles.page}>
      <UserList
        data={contacts}
        renderItem={({ item }) => <Contact contact={item} />}
        load={FOLLOWERS_LOAD}
        emptyMessage={t('no-followers')}
        isRefresh={isRefresh}
        onRefresh={refresh}
        onRetry={() => dispatch(listFollowers())}
      />
    </View>
  );
}

function Contact({ contact }: { contact: Follower }) {
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  const dispatch = useAppDispatch();
  const orgId = useAppSelector(getFirstSummaryOrgIdSelector);
  const { login, avatar, complete_name: fullName, roles, isOrgAdmin, isSphereAdmin } = contact;
  // The removal request carries the same key in its `meta`: for "ann" both are "follower ann", so
  // other rows stay usable.
  const isLeaving = useIsPressed(followerPress(login));

  // Takes the organization as an argument because `orgId` can be undefined, while the request
  // needs a number for its path.
  const removal = (from: number): ProfileAction => ({
    name: t('contact-remove-from-contacts'),
    icon: 'delete',
    // The message goes along as a callback that the request ties to its success types, instead of
    // being shown at the press.
    onPress: () =>
      dispatch(
        removeFromFollowers(from, login, () =>
          DropDownHolder.showSuccessMessage(t('contact-remove-succeed')),
        ),
      ),
  });
  // Without an organization the profile opens with no removal entry.
  return (
    <UserListItem
      personData={{ login, avatar, fullName, roles, isOrgAdmin, isSphereAdmin }}
      id={orgId}
      profileType={ORG_PROFILE}
      moreActionsList={orgId === undefined ? [] : [removal(orgId)]}
      disabled={isLeaving}
      RightElement={isLeaving && <ActivityIndicator color={config.color.primary} />}
    />
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: COLOR_WHITE_DEFAULT } });
