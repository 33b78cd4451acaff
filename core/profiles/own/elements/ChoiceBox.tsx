/*
 * Stacks a label and a SelectField, handing all its props on, children included, so chips given
 * here reach the field.
 */
import { View } from 'react-native';
import { SelectField, type SelectFieldProps } from '../../../ui/forms/SelectField';
import { FieldLabel } from './FieldLabel';

/** A select field under its label. */
export function ChoiceBox(field: SelectFieldProps & { label: string }) {
  return (
    <View>
      <FieldLabel>{field.label}</FieldLabel>
      <SelectField {...field} />
    </View>
  );
}
