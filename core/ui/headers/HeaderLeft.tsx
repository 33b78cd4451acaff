import { useNavigation } from '@react-navigation/native';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_BLACK_DEFAULT } from '../../theme/theme';
import { controlLabel } from '../buttons/controlLabel';
import { Touchable } from '../buttons/Touchable';
import { type IconName, KvIcon } from '../KvIcon';

type Props = {
  icon: IconName;
  iconSize?: number;
  iconColor?: string;
  /** Runs in place of going back. */
  action?: () => void;
  style?: StyleProp<TextStyle>;
};

export function HeaderLeft({
  icon,
  iconSize = 18,
  iconColor = COLOR_BLACK_DEFAULT,
  action,
  style,
}: Props) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  return (
    <Touchable
      aria-label={controlLabel(t, icon)}
      onPress={() => (action ? action() : navigation.goBack())}
      style={styles.button}
    >
      <KvIcon name={icon} size={iconSize} color={iconColor} style={style} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: { flex: 1, flexDirection: 'row', alignItems: 'center', paddingLeft: 12 },
});
