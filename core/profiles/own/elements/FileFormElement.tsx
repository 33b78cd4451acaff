/*
 * Lets the user upload, replace or remove the file of a profile field. The value is either a file
 * already stored or one just picked, and the row treats both as present. Choosing opens an action
 * menu with one button for each source, and both a pick and a removal reach the form through
 * onChange. Nothing is uploaded here.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../../config/ConfigProvider';
import type { Picked } from '../../../device/files/picked';
import { pickDocuments, pickSingleImage } from '../../../device/files/pickers';
import { useTranslationContext } from '../../../i18n/TranslationProvider';
import { pickInto } from '../../../store/pickInto';
import { baseStyles, COLOR_GREY_NIGHT, SPACING_M, SPACING_XS } from '../../../theme/theme';
import { Touchable } from '../../../ui/buttons/Touchable';
import { KvIcon } from '../../../ui/KvIcon';
import { KvText } from '../../../ui/KvText';
import { openRoute } from '../../../ui/routes/openRoute';
import { isPicked, type StoredFile } from '../form/formValues';
import type { ProfileFormElementProps } from './elementProps';

/**
 * The keys are translation keys for the menu, and their order is the order of the buttons. Each
 * source yields a single file: the document picker returns a list, from which the first is taken,
 * or undefined if the list is empty.
 */
const SOURCES = {
  'common-access-documents': async () => (await pickDocuments({ multiple: false }))[0],
  'common-access-gallery': () => pickSingleImage({ isRound: false }),
};

export function FileFormElement({
  label,
  value,
  onChange,
}: ProfileFormElementProps<StoredFile | Picked>) {
  const { t } = useTranslationContext();
  const { primary } = useConfigContext().config.color;
  const navigation = useNavigation();
  const title = label || t('file');
  // A picked file counts before it is saved. Deleting hands over a stored file with the very uri
  // that this test takes for no file, so the two must stay alike.
  const hasFile = isPicked(value) || value.uri !== '';
  const action = t(hasFile ? 'replace' : 'upload');

  const choose = () =>
    openRoute(navigation, 'ActionMenuModal', {
      buttonsData: Object.entries(SOURCES).map(([key, pick]) => ({
        name: t(key),
        isAsync: true,
        // The picker runs only when its button is pressed, not when the menu is built.
        onPress: () => pickInto(onChange, pick),
      })),
    });

  // The labels for screen readers begin with the field's title, because a form can hold several
  // files whose buttons would otherwise sound the same.
  return (
    <View style={styles.row}>
      <KvText style={baseStyles.flex1}>{title}</KvText>
      {hasFile && (
        <>
          <Touchable
            aria-label={`${title}: ${t('delete')}`}
            onPress={() => onChange({ uri: '' })}
            style={styles.control}
          >
            <KvIcon name="delete" size={20} color={COLOR_GREY_NIGHT} />
          </Touchable>
          <KvIcon name="file-pages" size={20} color={primary} style={styles.file} />
        </>
      )}
      <Touchable aria-label={`${title}: ${action}`} onPress={choose} style={styles.control}>
        <KvIcon name="upload" size={18} color={primary} />
        <KvText style={{ color: primary }}>{action}</KvText>
      </Touchable>
    </View>
  );
}

/**
 * Each control is at least 44 by 44, so that the icon of 20 is easy to hit.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  control: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING_XS,
    minWidth: 44,
    minHeight: 44,
  },
  file: { marginRight: SPACING_M },
});
