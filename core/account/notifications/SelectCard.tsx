/*
 * Shows the current choice of one setting and opens a modal menu to change it. The card holds no
 * state: the choice, the busy flag and the action come from its parent, and the menu receives the
 * action to call with the picked entry. A new choice therefore appears here only when the parent
 * passes another selectedItem.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import {
  COLOR_BLACK_LIGHT,
  COLOR_GREY_MEDIUM,
  FONT_REGULAR,
  SPACING_INNER_TRUNE,
  SPACING_M,
} from '../../theme/theme';
import type { SelectMenuEntry } from '../../ui/dialogs/SelectMenuModal';
import { KvText } from '../../ui/KvText';
import { openRoute } from '../../ui/routes/openRoute';
import { TextLink } from '../components/TextLink';

type Props = {
  label: string;
  initialValues: SelectMenuEntry[];
  /**
   * When absent, the choice is left blank and the menu opens without a current value.
   */
  selectedItem?: SelectMenuEntry;
  action: (choice: SelectMenuEntry) => void;
  isBusy: boolean;
};

/** A setting's choice, and the link to the menu of the others. */
export function SelectCard({ label, initialValues, selectedItem, action, isBusy }: Props) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  // A press during a save is dropped, so no second choice can be started from here before the
  // first has ended. The menu gets the entries and the action of the render in which the link was
  // pressed.
  const openMenu = () => {
    if (isBusy) return;
    const menu = { title: label, initialValues, value: selectedItem, action };
    openRoute(navigation, 'SelectMenuModal', menu);
  };
  return (
    <View style={styles.card}>
      <KvText style={styles.label}>{label}</KvText>
      <View style={styles.line}>
        <KvText style={styles.choice}>{selectedItem?.value}</KvText>
        <TextLink label={`${t('edit')}: ${label}`} isBusy={isBusy} onPress={openMenu}>
          {t('edit')}
        </TextLink>
      </View>
    </View>
  );
}

/**
 * The choice takes all the width the link leaves, which keeps the link at the far end and lets a
 * long text wrap.
 */
const styles = StyleSheet.create({
  card: {
    gap: SPACING_INNER_TRUNE,
    marginHorizontal: SPACING_M,
    marginBottom: SPACING_M,
    padding: SPACING_M,
    borderWidth: 1,
    borderColor: COLOR_GREY_MEDIUM,
    borderRadius: 10,
  },
  label: { color: COLOR_BLACK_LIGHT, fontFamily: FONT_REGULAR, fontSize: 14, lineHeight: 19 },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACING_M },
  choice: { flex: 1, lineHeight: 20 },
});
