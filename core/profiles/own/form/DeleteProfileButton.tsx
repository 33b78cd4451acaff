/*
 * Draws the red row that asks for a profile's deletion. A press only opens the ValidationModal
 * route and hands it a translated title and question together with the caller's onAccept. The
 * deletion itself is left to that callback.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet } from 'react-native';
import { useTranslationContext } from '../../../i18n/TranslationProvider';
import { COLOR_RED_DEFAULT, SPACING_L, SPACING_S } from '../../../theme/theme';
import { Touchable } from '../../../ui/buttons/Touchable';
import { KvIcon } from '../../../ui/KvIcon';
import { KvText } from '../../../ui/KvText';
import { openRoute } from '../../../ui/routes/openRoute';

type Props = { disabled: boolean; onAccept: () => void };

export function DeleteProfileButton({ disabled, onAccept }: Props) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const title = t('delete-profile');
  // Nothing here calls onAccept, so a press alone changes nothing. The modal gets the same title
  // as the row, which keeps the question tied to what was pressed.
  const ask = () =>
    openRoute(navigation, 'ValidationModal', { title, description: t('confirm-action'), onAccept });
  return (
    <Touchable disabled={disabled} onPress={ask} style={styles.row}>
      <KvIcon name="delete" size={20} color={COLOR_RED_DEFAULT} />
      <KvText style={styles.label}>{title}</KvText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: SPACING_S,
    minHeight: 44,
    marginTop: SPACING_L,
  },
  label: { color: COLOR_RED_DEFAULT },
});
