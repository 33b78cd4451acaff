import { ActivityIndicator, StyleSheet, View } from 'react-native';
import {
  COLOR_BLACK_LIGHT,
  COLOR_GREY_NIGHT,
  FONT_REGULAR,
  SPACING_L,
  SPACING_XS,
} from '../../theme/theme';
import { Button } from '../../ui/buttons/Button';
import { type IconName, KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';

type Props = {
  /** Without one, a spinner takes its place. */
  icon?: IconName;
  title: string;
  text: string;
  action?: { label: string; onPress: () => void };
};

/** What the tab says in place of its list. Its parts stand at the same height in all three states. */
export function Notice({ icon, title, text, action }: Props) {
  return (
    <View style={styles.notice}>
      <View style={styles.icon}>
        {icon ? (
          <KvIcon name={icon} size={50} color={COLOR_GREY_NIGHT} />
        ) : (
          <ActivityIndicator size="large" color={COLOR_GREY_NIGHT} />
        )}
      </View>
      <KvText role="heading" style={styles.title}>
        {title}
      </KvText>
      <KvText style={styles.text}>{text}</KvText>
      {action && (
        <Button onPress={() => action.onPress()} style={styles.button}>
          {action.label}
        </Button>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  notice: { alignItems: 'center', paddingTop: 130, paddingHorizontal: SPACING_L },
  icon: { height: 50, justifyContent: 'center', marginBottom: SPACING_L },
  title: { fontSize: 18, lineHeight: 24, textAlign: 'center', marginBottom: SPACING_XS },
  text: { fontFamily: FONT_REGULAR, lineHeight: 20, textAlign: 'center', color: COLOR_BLACK_LIGHT },
  button: { marginTop: SPACING_L, paddingHorizontal: SPACING_L },
});
