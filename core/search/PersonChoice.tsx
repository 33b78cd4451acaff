import { StyleSheet } from 'react-native';
import { SPACING_M } from '../theme/theme';
import type { SelectorItem } from '../ui/forms/selector';
import { PersonCard } from '../ui/people/PersonCard';
import { isPerson } from './searchResults';

/** A person who was found, as a row of a selection list. */
export function PersonChoice({ item: { value, meta } }: { item: SelectorItem }) {
  if (!isPerson(meta)) return null;
  return (
    <PersonCard
      fullName={String(value)}
      avatar={meta.avatar}
      login={meta.login}
      style={styles.card}
    />
  );
}

const styles = StyleSheet.create({ card: { marginHorizontal: SPACING_M } });
