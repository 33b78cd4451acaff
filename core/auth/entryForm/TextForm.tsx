/*
 * Draws a title and, if there is one, a description below it. It takes the same props as the
 * elements that collect answers, so the form can draw it like them, but it never calls onChange.
 */
import { StyleSheet, View } from 'react-native';
import { KvText } from '../../ui/KvText';
import { formTexts } from '../../ui/styles/formTexts';
import type { QuestionProps } from './questionProps';

/** A passage of the form that asks nothing. */
export function TextForm({ label, description }: QuestionProps) {
  return (
    <View style={styles.passage}>
      <KvText style={[formTexts.title, !!description && styles.aboveDescription]}>{label}</KvText>
      {!!description && <KvText style={formTexts.description}>{description}</KvText>}
    </View>
  );
}

const styles = StyleSheet.create({
  passage: { paddingTop: 5, paddingHorizontal: 15, paddingBottom: 15 },
  aboveDescription: { marginBottom: 10 },
});
