import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { Feature } from '../../config/appConfig';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_GREY_NIGHT, SPACING_L } from '../../theme/theme';
import { Button } from '../../ui/Button';
import { KvText } from '../../ui/KvText';

type Props = { isLoading: boolean; goToTheNetworkCreation: () => void };

export function SummaryEmptyComponent({ isLoading, goToTheNetworkCreation }: Props) {
  const { t } = useTranslationContext();
  const { isFeatureEnabled } = useConfigContext();
  return (
    <View style={styles.area}>
      {isLoading && <ActivityIndicator size="large" color={COLOR_GREY_NIGHT} />}
      {!isLoading && isFeatureEnabled(Feature.NETWORK_CREATION) && (
        <>
          <KvText style={styles.text}>{t('have-any-sphere')}</KvText>
          <Button onPress={goToTheNetworkCreation}>{t('create-sphere')}</Button>
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flexGrow: 1, justifyContent: 'center', gap: SPACING_L, padding: SPACING_L },
  text: { fontSize: 18, color: COLOR_GREY_NIGHT, textAlign: 'center' },
});
