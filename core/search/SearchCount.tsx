import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { COLOR_GREY_LIGHT, COLOR_GREY_NIGHT, SPACING_S, SPACING_XS } from '../theme/theme';
import { KvText } from '../ui/KvText';

export function SearchCount({ totalCount }: { totalCount?: number }) {
  const { t } = useTranslationContext();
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
    margin: SPACING_S,
    paddingVertical: SPACING_XS,
    paddingHorizontal: SPACING_S,
    borderRadius: 4,
    backgroundColor: COLOR_GREY_LIGHT,
  },
  text: { color: COLOR_GREY_NIGHT, fontSize: 13 },
});
