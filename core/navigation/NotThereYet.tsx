import { useNavigation, useNavigationState, useRoute } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { COLOR_GREY_BG, SPACING_L } from '../theme/theme';
import { Button } from '../ui/Button';
import { KvText } from '../ui/KvText';
import { textStyles } from '../ui/styles/textStyles';

/** Stands in for every route whose feature isn't built yet. */
export function NotThereYet() {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const { name } = useRoute();
  const canClose = useNavigationState(() => navigation.canGoBack());
  return (
    <View style={styles.screen}>
      <KvText style={textStyles.h1}>{t('common-on-construct')}</KvText>
      <KvText style={textStyles.muted}>{name}</KvText>
      {canClose && (
        <Button onPress={navigation.goBack}>
          <KvText style={styles.label}>{t('close')}</KvText>
        </Button>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING_L,
    padding: SPACING_L,
    backgroundColor: COLOR_GREY_BG,
  },
  label: { color: '#ffffff' },
});
