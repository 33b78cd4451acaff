import { StatusBar } from 'expo-status-bar';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useConfigContext } from '../core/config/ConfigProvider';
import { useTranslationContext } from '../core/i18n/TranslationProvider';
import { COLOR_WHITE_DEFAULT } from '../core/theme/theme';

export function AuthLoading() {
  const { config } = useConfigContext();
  const { t } = useTranslationContext();
  return (
    <View style={[styles.screen, { backgroundColor: config.color.primary }]}>
      <StatusBar style="light" />
      <ActivityIndicator
        aria-label={t('common-loading')}
        color={COLOR_WHITE_DEFAULT}
        size="large"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
