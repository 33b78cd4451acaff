import { Image } from 'expo-image';
import { StatusBar } from 'expo-status-bar';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import loader from '../assets/loader.png';
import { CustomScreensKeys } from '../config/CustomComponentsProvider';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { COLOR_GREY_NIGHT, COLOR_WHITE_DEFAULT, SPACING_L } from '../theme/theme';
import { withComponentOverride } from './withComponentOverride';

/** Shown while the app finds out whether someone is signed in. */
function CoreAuthLoading() {
  const { t } = useTranslationContext();
  return (
    <View style={styles.screen}>
      <StatusBar style="dark" />
      <Image source={loader} accessible={false} style={styles.picture} />
      <ActivityIndicator aria-label={t('common-loading')} color={COLOR_GREY_NIGHT} size="large" />
    </View>
  );
}
CoreAuthLoading.displayName = CustomScreensKeys.AuthLoading;

export const AuthLoading = withComponentOverride(CoreAuthLoading);

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING_L,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  picture: { width: 96, height: 96 },
});
