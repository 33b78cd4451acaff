/*
 * Stands in the list for a file that is being uploaded. The row is busy throughout, so it can't be
 * pressed, and it shows no percentage; paler colours set it apart from finished entries.
 */
import { StyleSheet } from 'react-native';
import type { BoxUploadFile } from '../../tables/box';
import { COLOR_BLACK_LIGHT, COLOR_GREY_DARK, COLOR_GREY_MEDIUM } from '../../theme/theme';
import { extensionOf, getFileIcon } from '../../ui/files';
import { BoxRow } from './BoxRow';

export function UploadingFile({ file: { filename } }: { file: BoxUploadFile }) {
  return (
    <BoxRow
      title={filename}
      icon={getFileIcon(extensionOf(filename)).name}
      iconColor={COLOR_GREY_DARK}
      isBusy
      style={styles.row}
      titleStyle={styles.title}
    />
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 50, borderBottomColor: COLOR_GREY_MEDIUM },
  title: { color: COLOR_BLACK_LIGHT },
});
