import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_GREY_NIGHT } from '../../theme/theme';
import { KvIcon } from '../KvIcon';
import { controlLabel } from './controlLabel';
import { Touchable } from './Touchable';

type Props = { onPress: () => void; style?: StyleProp<ViewStyle> };

/** The cross at the top right of a dialog, a sheet or a page without a header. */
export function CloseButton({ onPress, style }: Props) {
  const { t } = useTranslationContext();
  return (
    <Touchable aria-label={controlLabel(t, 'close')} onPress={onPress} style={[styles.area, style]}>
      <KvIcon name="close" size={16} color={COLOR_GREY_NIGHT} />
    </Touchable>
  );
}

const styles = StyleSheet.create({ area: { alignSelf: 'flex-end', padding: 14 } });
