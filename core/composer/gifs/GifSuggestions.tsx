import { ScrollView, StyleSheet } from 'react-native';
import { usePagedQuery } from '../../store/pagedQuery';
import { COLOR_BLACK_LIGHT, COLOR_GREY_LIGHT, SPACING_M, SPACING_S } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { touchSlop } from '../../ui/buttons/touchArea';
import { KvText } from '../../ui/KvText';
import { fetchSuggestions } from './requests';

type Props = { q: string; locale: string; onChoose: (text: string) => void };

/** What else the service would search for. The row has its height before they come. */
export function GifSuggestions({ q, locale, onChoose }: Props) {
  const { rows } = usePagedQuery<string, never>({
    key: ['gif suggestions', q, locale],
    fetchPage: (_, signal) => fetchSuggestions({ q, locale }, signal),
    keyOf: (text) => text,
    enabled: q !== '',
  });
  return (
    <ScrollView
      horizontal
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      style={styles.row}
      contentContainerStyle={styles.chips}
    >
      {rows.map((text) => (
        <Touchable
          key={text}
          hitSlop={touchSlop(44, 35)}
          onPress={() => onChoose(text)}
          style={styles.chip}
        >
          <KvText style={styles.text}>{text}</KvText>
        </Touchable>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  row: { flexGrow: 0, flexShrink: 0, height: 45 },
  chips: { alignItems: 'center', gap: SPACING_S, paddingHorizontal: SPACING_S },
  chip: {
    height: 35,
    justifyContent: 'center',
    paddingHorizontal: SPACING_M,
    borderRadius: 18,
    backgroundColor: COLOR_GREY_LIGHT,
  },
  text: { fontSize: 14, color: COLOR_BLACK_LIGHT },
});
