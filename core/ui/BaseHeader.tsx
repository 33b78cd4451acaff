import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { COLOR_WHITE_DEFAULT } from '../theme/theme';
import { BaseContentHeader, type BaseContentHeaderProps } from './BaseContentHeader';

/** The header of every screen, clear of the status bar and the notch, on Android and iOS alike. */
export function BaseHeader(props: BaseContentHeaderProps) {
  const { top, left, right } = useSafeAreaInsets();
  return (
    <View style={[styles.area, { paddingTop: top, paddingLeft: left, paddingRight: right }]}>
      <BaseContentHeader {...props} />
    </View>
  );
}

const styles = StyleSheet.create({ area: { zIndex: 1, backgroundColor: COLOR_WHITE_DEFAULT } });
