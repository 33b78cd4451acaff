import { StyleSheet } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { BaseContentHeader, type BaseContentHeaderProps } from './BaseContentHeader';

/**
 * The header of every screen, clear of the status bar and the notch, on Android and iOS alike. The
 * view finds its insets by itself: the sheets of iOS don't reach up to the status bar.
 */
export function BaseHeader(props: BaseContentHeaderProps) {
  return (
    <SafeAreaView edges={['top', 'left', 'right']} style={styles.area}>
      <BaseContentHeader {...props} />
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({ area: { zIndex: 1, backgroundColor: COLOR_WHITE_DEFAULT } });
