import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { COLOR_BLACK_LIGHT } from '../../theme/theme';
import { Touchable } from '../buttons/Touchable';
import { type IconName, KvIcon } from '../KvIcon';
import { KvText } from '../KvText';
import { Size, Spacer } from '../layout/Spacer';
import { useClosing } from '../routes/useClosing';

type Props = {
  icon?: IconName | (string & {});
  iconColor?: string;
  name: string;
  onPress: () => unknown;
  /** Of the label. */
  style?: StyleProp<TextStyle>;
  /** Waits for the work before it leaves the screen; otherwise it leaves first. */
  isAsync?: boolean;
  color?: string;
  goBackAfterPress?: boolean;
  /** The dialog that several rows share, so that only one of them answers. */
  dialog?: ReturnType<typeof useClosing>;
};

/** A row of an action menu. */
export function TouchableItem({
  icon,
  color = COLOR_BLACK_LIGHT,
  iconColor = color,
  name,
  onPress,
  style,
  isAsync = false,
  goBackAfterPress = true,
  dialog,
}: Props) {
  const ownDialog = useClosing();
  const { close, closeAfter, isWorking } = dialog ?? ownDialog;
  const press = () => {
    if (!goBackAfterPress) onPress();
    else if (isAsync) closeAfter(onPress);
    else close(onPress);
  };
  return (
    <Touchable
      aria-busy={isWorking}
      aria-label={name}
      disabled={isWorking}
      onPress={press}
      style={[styles.row, isWorking && styles.waiting]}
    >
      {!!icon && <KvIcon name={icon} size={20} color={iconColor} />}
      <Spacer size={Size.XXL} />
      <KvText style={[styles.label, { color }, style]}>{name}</KvText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingVertical: 12 },
  waiting: { opacity: 0.5 },
  label: { flexShrink: 1, fontSize: 18 },
});
