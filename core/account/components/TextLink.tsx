import { ActivityIndicator, type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { Touchable } from '../../ui/buttons/Touchable';
import { FINGER } from '../../ui/buttons/touchArea';
import { KvText } from '../../ui/KvText';

type Props = {
  children: string;
  onPress: () => void;
  /** What screen readers say, where several links have one text. */
  label?: string;
  isBusy?: boolean;
  style?: StyleProp<TextStyle>;
};

/** Words in the brand colour that do something. They take a line's room, and 44 points to touch. */
export function TextLink({ children, onPress, label = children, isBusy = false, style }: Props) {
  const { primary } = useConfigContext().config.color;
  return (
    <Touchable aria-label={label} aria-busy={isBusy} onPress={onPress} style={styles.area}>
      <KvText style={[styles.text, { color: primary, opacity: isBusy ? 0 : 1 }, style]}>
        {children}
      </KvText>
      {isBusy && <ActivityIndicator color={primary} style={StyleSheet.absoluteFill} />}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  area: { marginVertical: -12, paddingVertical: 12, minWidth: FINGER, alignItems: 'flex-end' },
  text: { lineHeight: 20 },
});
