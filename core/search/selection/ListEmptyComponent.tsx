/*
 * Decides what an empty list says: nothing, that there is no result, or an offer to create an
 * entry from the typed text.
 */
import { StyleSheet } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { SPACING_M } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { getSelectorProperties, SelectorType } from '../../ui/forms/selector';
import { KvText } from '../../ui/KvText';

/**
 * Counted with spaces.
 */
const SHORTEST_SEARCH = 3;

export type ListEmptyProps = {
  type: SelectorType;
  text: string;
  isFetching?: boolean;
  handleSubmit?: (text: string) => void;
};

export function ListEmptyComponent({ type, text, isFetching, handleSubmit }: ListEmptyProps) {
  const { t } = useTranslationContext();
  const { canCreate, hasSuggestions } = getSelectorProperties(type);
  // 'ab' is too short and 'ab ' is not, while spaces alone are too short at any length.
  const isTooShort = !text.trim() || text.length < SHORTEST_SEARCH;
  if (isFetching || (!text && !hasSuggestions)) return null;
  if (type === SelectorType.SEARCH_MULTISELECT && isTooShort) return null;

  const noResult = t('search-no-result');
  if (!canCreate) return <KvText style={styles.line}>{noResult}</KvText>;
  // Without text the offer is empty, so `trim` removes the gap behind the first part and the line
  // can't be pressed.
  const offer = text && t('create-label', { label: text });
  const line = type === SelectorType.LIST ? offer : `${noResult} ${offer}`.trim();
  return (
    <Touchable disabled={!text} onPress={() => handleSubmit?.(text)}>
      <KvText style={styles.line}>{line}</KvText>
    </Touchable>
  );
}

const styles = StyleSheet.create({ line: { padding: SPACING_M } });
