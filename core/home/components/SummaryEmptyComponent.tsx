/*
 * Decides what an empty home shows: the state of the summary's load until that is done, then an
 * offer to create a sphere, or nothing where that feature is off.
 */
import { StyleSheet, View } from 'react-native';
import { Feature } from '../../config/appConfig';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { SUMMARY } from '../../orgs/summary';
import { useLoad } from '../../store/useLoad';
import { COLOR_GREY_NIGHT, SPACING_L } from '../../theme/theme';
import { Button } from '../../ui/buttons/Button';
import { EmptyComponent } from '../../ui/EmptyComponent';
import { KvText } from '../../ui/KvText';

type Props = { onRetry: () => void; goToTheNetworkCreation: () => void };

export function SummaryEmptyComponent({ onRetry, goToTheNetworkCreation }: Props) {
  const { t } = useTranslationContext();
  const { isFeatureEnabled } = useConfigContext();
  const { isDone } = useLoad(SUMMARY);
  // This has to come first: before the load is done, an empty list doesn't yet mean that the user
  // has no spheres.
  if (!isDone) return <EmptyComponent load={SUMMARY} onRetry={onRetry} />;
  if (!isFeatureEnabled(Feature.NETWORK_CREATION)) return null;
  return (
    <View style={styles.area}>
      <KvText style={styles.text}>{t('have-any-sphere')}</KvText>
      <Button onPress={goToTheNetworkCreation}>{t('create-sphere')}</Button>
    </View>
  );
}

/**
 * The area centers its content by growing, which works because SummaryList lets its scroll content
 * grow when it is empty.
 */
const styles = StyleSheet.create({
  area: { flexGrow: 1, justifyContent: 'center', gap: SPACING_L, padding: SPACING_L },
  text: { fontSize: 18, color: COLOR_GREY_NIGHT, textAlign: 'center' },
});
