import { StyleSheet } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import {
  COLOR_BLACK_LIGHT,
  COLOR_WHITE_DEFAULT,
  FONT_REGULAR,
  SPACING_L,
  SPACING_M,
  SPACING_S,
  SPACING_XS,
} from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { Avatar } from '../../ui/people/Avatar';

type Props = { avatar?: string | null; color: string; onPress: () => void };

/** Invites to write, above the first post. */
export function HeaderSphereMessages({ avatar, color, onPress }: Props) {
  const { t } = useTranslationContext();
  return (
    <Touchable onPress={onPress} style={styles.bar}>
      <Avatar avatar={avatar} width={35} />
      <KvText numberOfLines={1} style={styles.text}>
        {t('common-input-placeholder')}
      </KvText>
      <KvIcon name="send" size={22} color={color} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_S,
    height: 45,
    marginHorizontal: SPACING_S,
    marginBottom: SPACING_M,
    paddingLeft: SPACING_XS,
    paddingRight: SPACING_L,
    borderRadius: 22.5,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  text: { flex: 1, fontSize: 15, color: COLOR_BLACK_LIGHT, fontFamily: FONT_REGULAR },
});
