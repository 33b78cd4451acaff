import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { listOf } from '../../tables/entityTable';
import {
  COLOR_BLACK_DEFAULT,
  COLOR_GREY_NIGHT,
  COLOR_WHITE_DEFAULT,
  COLOR_YELLOW_DARK,
  SPACING_INNER_TRUNE,
  SPACING_M,
  SPACING_S,
} from '../../theme/theme';
import { MaybeTouchable } from '../buttons/MaybeTouchable';
import { KvIcon } from '../KvIcon';
import { KvText } from '../KvText';
import { Avatar } from './Avatar';
import { Role, type RoleTag } from './Role';

type Props = {
  avatar?: string | null;
  avatarSize?: number;
  login: string;
  fullName?: string;
  isSphereAdmin?: boolean;
  isOrgAdmin?: boolean;
  /** The first two are shown. */
  roles?: readonly RoleTag[];
  onPress?: () => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
};

export function PersonCard({
  avatar,
  avatarSize = 40,
  login,
  fullName,
  isSphereAdmin = false,
  isOrgAdmin = false,
  roles,
  onPress,
  disabled = false,
  style,
}: Props) {
  const { t } = useTranslationContext();
  const handle = `@${login}`;
  const name = fullName || handle;
  const tags = listOf(roles).slice(0, 2);
  const right = isOrgAdmin
    ? t('miniprofileModal-org-admin')
    : isSphereAdmin && t('miniprofileModal-sphere-admin');
  return (
    <MaybeTouchable
      activeOpacity={0.2}
      disabled={disabled}
      onPress={onPress}
      style={[styles.row, style]}
    >
      <View>
        <Avatar avatar={avatar} width={avatarSize} />
        {right && (
          <View style={styles.badge}>
            <KvIcon
              name="badge-star"
              size={14}
              color={isOrgAdmin ? COLOR_YELLOW_DARK : COLOR_GREY_NIGHT}
            />
          </View>
        )}
      </View>
      <View style={styles.texts}>
        <KvText
          aria-label={right ? `${name}, ${right}` : undefined}
          numberOfLines={1}
          style={styles.name}
        >
          {name}
        </KvText>
        {!!fullName && (
          <KvText numberOfLines={1} style={styles.login}>
            {handle}
          </KvText>
        )}
        {tags.length > 0 && (
          <View style={styles.roles}>
            {tags.map((role) => (
              <Role key={role.label} role={role} style={styles.role} />
            ))}
          </View>
        )}
      </View>
    </MaybeTouchable>
  );
}

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center', paddingVertical: SPACING_S },
  badge: {
    position: 'absolute',
    top: -3,
    left: -4,
    width: 18,
    height: 18,
    borderRadius: 9,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  texts: { flex: 1, justifyContent: 'center', marginLeft: SPACING_M },
  name: { fontSize: 16, color: COLOR_BLACK_DEFAULT },
  login: { fontSize: 14, color: COLOR_GREY_NIGHT },
  roles: { flexDirection: 'row', marginTop: SPACING_INNER_TRUNE, gap: SPACING_INNER_TRUNE },
  role: { flexShrink: 1, marginTop: 0 },
});
