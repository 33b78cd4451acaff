/*
 * Shows the user's picture with a button to change it, their name and login, and their roles in
 * the organization of the profile. The picture is the form's value and changes through onChange,
 * while name, login and roles come from the store and can't be edited here. On mount it requests
 * the organization's data, and the roles appear when the store has them.
 */
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../../config/ConfigProvider';
import type { Picked } from '../../../device/files/picked';
import { pickSingleImage } from '../../../device/files/pickers';
import { useTranslationContext } from '../../../i18n/TranslationProvider';
import { selectAccountLogin } from '../../../session/account';
import { useAppDispatch, useAppSelector } from '../../../store/hooks';
import { pickInto } from '../../../store/pickInto';
import { isOrganizationProfileEntity } from '../../../tables/profilesV2';
import {
  baseStyles,
  COLOR_BLACK_LIGHT,
  COLOR_WHITE_DEFAULT,
  SPACING_M,
} from '../../../theme/theme';
import { Touchable } from '../../../ui/buttons/Touchable';
import { useMount } from '../../../ui/hooks/useMount';
import { KvIcon } from '../../../ui/KvIcon';
import { KvText } from '../../../ui/KvText';
import { Avatar } from '../../../ui/people/Avatar';
import { textStyles } from '../../../ui/styles/textStyles';
import { Roles } from '../../components/Roles';
import { loadProfileOrg } from '../../requests';
import { getProfile } from '../../selectors';
import { isPicked, type StoredFile } from '../form/formValues';
import type { ProfileFormElementProps } from './elementProps';

/**
 * Side of the round badge, from which the size of the whole picture button follows.
 */
const BADGE = 46;

export function PictureFormElement({
  value,
  availableValues,
  profileEntity,
  onChange,
}: ProfileFormElementProps<StoredFile | Picked>) {
  const { t } = useTranslationContext();
  const { primary } = useConfigContext().config.color;
  const dispatch = useAppDispatch();
  const login = useAppSelector(selectAccountLogin);
  const name = useAppSelector(({ account }) => account.complete_name);
  // Only an organization has an id to look roles up by; for a sphere or a personal profile it is
  // undefined and no request is made.
  const orgId = isOrganizationProfileEntity(profileEntity) ? profileEntity.id : undefined;
  const roles = useAppSelector((state) => getProfile(state, orgId).roles);

  // This runs once for each mount, so a change of orgId alone would load nothing. The key that
  // EditProfile puts on its form gives another profile a new mount.
  useMount(() => {
    if (orgId !== undefined) dispatch(loadProfileOrg(login, orgId));
  });

  // The avatar prefers a picture just picked, then the stored one, then the first available value,
  // so a new choice shows before it is saved. The login takes the heading when there is no
  // complete name; otherwise it stands below the name.
  return (
    <>
      <View style={styles.row}>
        <Touchable
          aria-label={t('profile-change-picture')}
          onPress={() => pickInto(onChange, () => pickSingleImage({ isRound: true }))}
          style={styles.picture}
        >
          <Avatar
            avatar={isPicked(value) ? value.path : value.uri || availableValues?.[0]}
            width={70}
          />
          <View style={[styles.badge, { backgroundColor: primary }]}>
            <KvIcon name="md-picture" size={20} color={COLOR_WHITE_DEFAULT} />
          </View>
        </Touchable>
        <View style={baseStyles.flex1}>
          <KvText style={textStyles.h1}>{name || `@${login}`}</KvText>
          {!!name && <KvText style={styles.login}>{`@${login}`}</KvText>}
        </View>
      </View>
      {!!roles?.length && (
        <>
          <KvText style={styles.rolesTitle}>{t('roles')}</KvText>
          <Roles roles={roles} style={styles.roles} />
        </>
      )}
    </>
  );
}

/**
 * With a badge of 46 the button is 94 wide and 80 high. The badge sits in the lower right corner,
 * so it starts 48 from the left and covers the last 22 of the avatar's width of 70. Its radius of
 * 23 makes it a circle.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACING_M },
  picture: { width: 48 + BADGE, height: 34 + BADGE },
  badge: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    width: BADGE,
    height: BADGE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BADGE / 2,
    borderWidth: 2,
    borderColor: COLOR_WHITE_DEFAULT,
  },
  login: { color: COLOR_BLACK_LIGHT },
  rolesTitle: { marginTop: SPACING_M },
  roles: { justifyContent: 'flex-start' },
});
