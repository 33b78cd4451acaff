/*
 * Shows a person as a card in a bordered row, with room for one more element at its right, and
 * opens their profile on a press. The caller says in which context the profile opens and which
 * entries its menu gains.
 */
import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { COLOR_GREY_MEDIUM, SPACING_M } from '../../theme/theme';
import { PersonCard } from '../../ui/people/PersonCard';
import type { RoleTag } from '../../ui/people/Role';
import {
  openProfile,
  type ProfileAction,
  type ProfileContext,
  SPHERE_PROFILE,
} from '../openProfile';

export type PersonData = {
  login: string;
  avatar?: string | null;
  fullName?: string;
  roles?: readonly RoleTag[];
  isOrgAdmin?: boolean;
  isSphereAdmin?: boolean;
};

type Props = {
  personData: PersonData;
  /** The sphere or organization in which a press shows the person. */
  id?: string | number;
  /**
   * Says what `id` belongs to. Left out, it means a sphere, so an organization's id needs
   * `ORG_PROFILE` beside it.
   */
  profileType?: ProfileContext;
  moreActionsList?: ProfileAction[];
  enableDiscussion?: boolean;
  disabled?: boolean;
  /**
   * Sits next to the card and not in it, so `disabled` does not reach it.
   */
  RightElement?: ReactNode;
};

export function UserListItem({
  personData,
  id,
  profileType = SPHERE_PROFILE,
  moreActionsList,
  enableDiscussion = true,
  disabled,
  RightElement,
}: Props) {
  const navigation = useNavigation();
  // The login, type and id also make up the screen's key: "ann" in organization 7 opens under "ann
  // ORG_PROFILE 7".
  const open = () =>
    openProfile(navigation, {
      login: personData.login,
      entityId: id,
      type: profileType,
      enableDiscussion,
      moreActionsList,
    });
  return (
    <View testID={`person ${personData.login}`} style={styles.row}>
      <PersonCard {...personData} disabled={disabled} onPress={open} />
      {RightElement}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    marginHorizontal: SPACING_M,
    borderBottomWidth: 1,
    borderBottomColor: COLOR_GREY_MEDIUM,
  },
});
