import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { AnimatedGradient } from './AnimatedGradient';

/** The coloured line under a header, with a running light while the screen loads. */
export function HeaderBar({ color, isLoading = false }: { color: string; isLoading?: boolean }) {
  const { t } = useTranslationContext();
  const loading = { accessibilityRole: 'progressbar', 'aria-label': t('common-loading') } as const;
  return (
    <View {...(isLoading && loading)} style={[styles.bar, { backgroundColor: color }]}>
      {isLoading && <AnimatedGradient color={color} />}
    </View>
  );
}

const styles = StyleSheet.create({ bar: { height: 3, overflow: 'hidden', zIndex: -1 } });
