import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { useConfigContext } from '../config/ConfigProvider';
import { WebPage } from '../device/views/WebPage';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { COLOR_GREY_NIGHT, COLOR_WHITE_DEFAULT, SPACING_M, SPACING_S } from '../theme/theme';
import { Touchable } from '../ui/buttons/Touchable';
import { EmptyComponent } from '../ui/EmptyComponent';
import { KvIcon } from '../ui/KvIcon';
import { KvText } from '../ui/KvText';
import { ruleAddress } from '../ui/links/webAddress';

/** The terms of use and the legal notice. */
export function CGU() {
  const { t } = useTranslationContext();
  const { legalMentionsUrl } = useConfigContext().config.app;
  const navigation = useNavigation();
  const [isLoading, setIsLoading] = useState(true);
  return (
    <SafeAreaView style={styles.screen}>
      <Touchable activeOpacity={1} onPress={() => navigation.goBack()} style={styles.back}>
        <KvIcon name="chevron-left" size={18} color={COLOR_GREY_NIGHT} />
        <KvText style={styles.backText}>{t('register-signup')}</KvText>
      </Touchable>
      <WebPage
        uri={legalMentionsUrl}
        onAddress={(address) => ruleAddress(address).kind === 'page'}
        onProgress={() => undefined}
        onEnd={() => setIsLoading(false)}
        error={<EmptyComponent icon="link" message={t('error-message-default')} />}
      />
      {isLoading && (
        <View pointerEvents="none" style={styles.loading}>
          <ActivityIndicator
            aria-label={t('common-loading')}
            color={COLOR_GREY_NIGHT}
            size="large"
          />
        </View>
      )}
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: COLOR_WHITE_DEFAULT },
  back: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_S,
    minHeight: 44,
    paddingHorizontal: SPACING_M,
  },
  backText: { fontSize: 18, color: COLOR_GREY_NIGHT },
  loading: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
