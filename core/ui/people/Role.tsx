import type { StyleProp, ViewStyle } from 'react-native';
import { COLOR_GREY_NIGHT, COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { Tag } from '../Tag';

export type RoleTag = { label: string; color?: string; is_light?: boolean };

type Props = { role: RoleTag; style?: StyleProp<ViewStyle> };

/** A person's role in an organization, in the role's own colour. */
export function Role({ role, style }: Props) {
  return (
    <Tag
      label={role.label}
      tagStyle={[{ backgroundColor: role.color }, style]}
      textStyle={{ color: role.is_light ? COLOR_GREY_NIGHT : COLOR_WHITE_DEFAULT }}
    />
  );
}
