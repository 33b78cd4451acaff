import { ActivityIndicator, StyleSheet } from 'react-native';
import { COLOR_GREY_NIGHT } from '../../theme/theme';

/** Stands in the place of a header's right control. */
export const HeaderSpinner = () => (
  <ActivityIndicator size="small" color={COLOR_GREY_NIGHT} style={styles.spinner} />
);

const styles = StyleSheet.create({ spinner: { flex: 1, alignSelf: 'flex-end', paddingRight: 12 } });
