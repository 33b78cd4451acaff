import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_WHITE_DEFAULT, SPACING_S, SPACING_XS } from '../../theme/theme';
import { KvText } from '../../ui/KvText';

type Props = {
  data: string[];
  bgColor: string;
  /** Keeps them to one row of so many; without it they wrap. */
  limit?: number;
  /** Stands at the row's end. */
  children?: ReactNode;
};

export function Tags({ data, bgColor, limit, children }: Props) {
  const { t } = useTranslationContext();
  if (data.length === 0) return null;
  return (
    <View style={[styles.row, limit === undefined && styles.wrapping]}>
      {[...new Set(data.slice(0, limit))].map((tag) => (
        <View key={tag} style={[styles.pill, { backgroundColor: bgColor }]}>
          <KvText numberOfLines={1} style={styles.text}>
            {t(`ad-${tag}`)}
          </KvText>
        </View>
      ))}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACING_XS },
  wrapping: { flexWrap: 'wrap', justifyContent: 'center' },
  pill: { flexShrink: 1, paddingVertical: 2, paddingHorizontal: SPACING_S, borderRadius: 12 },
  text: { fontSize: 14, lineHeight: 20, color: COLOR_WHITE_DEFAULT },
});
