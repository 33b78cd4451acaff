/*
 * Shows the number of results as a small grey label, or nothing while that number is missing or
 * zero.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { COLOR_BLACK_LIGHT, COLOR_GREY_LIGHT, SPACING_M, SPACING_XS } from '../theme/theme';
import { KvText } from '../ui/KvText';

export function SearchCount({ totalCount }: { totalCount?: number }) {
  const { t } = useTranslationContext();
  // Undefined and 0 both end here, so an empty search shows no "0 results" and the translation is
  // not asked for a count of zero.
  if (!totalCount) return null;
  return (
    <View style={styles.box}>
      <KvText style={styles.text}>{t('search-results', { count: totalCount })}</KvText>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    alignSelf: 'flex-start',
    marginTop: 7,
    marginBottom: SPACING_XS,
    marginHorizontal: SPACING_M,
    paddingVertical: 4,
    paddingHorizontal: 8,
    borderRadius: 5,
    backgroundColor: COLOR_GREY_LIGHT,
  },
  text: { color: COLOR_BLACK_LIGHT, fontSize: 12 },
});
