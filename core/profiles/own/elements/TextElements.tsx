/*
 * Form fields for text: one line, several lines, or read only. All three go through one shared
 * input that adds the label, the placeholder and the behaviour of the return key, and reports each
 * change of text to onChange.
 */
import { type KeyboardTypeOptions, StyleSheet } from 'react-native';
import { useTranslationContext } from '../../../i18n/TranslationProvider';
import { dictionary } from '../../../tables/dictionary';
import { ProfileItemExternalId } from '../../../tables/profileItems';
import { FormTextInput, type FormTextInputProps } from '../../../ui/forms/FormTextInput';
import { textStyles } from '../../../ui/styles/textStyles';
import type { ProfileFormElementProps } from './elementProps';
import { FieldLabel } from './FieldLabel';

type Props = ProfileFormElementProps<string>;

/**
 * Only these fields ask for a special keyboard; for others the lookup is meant to give nothing and
 * the platform's default applies.
 */
const KEYBOARDS = dictionary<KeyboardTypeOptions>({
  [ProfileItemExternalId.PHONE]: 'phone-pad',
  [ProfileItemExternalId.MOBILE_PHONE]: 'phone-pad',
  [ProfileItemExternalId.PERSONAL_VIDEOCONFERENCE_LINK]: 'url',
});

export function InputFormElement(field: Props) {
  return <AbstractInputForm field={field} keyboardType={KEYBOARDS[field.externalId ?? '']} />;
}

export function TextAreaFormElement(field: Props) {
  return <AbstractInputForm field={field} multiline style={styles.area} />;
}

/**
 * The value can be read but not typed over; getFormElement uses it for email too.
 */
export function TextReadonlyFormElement(field: Props) {
  return <AbstractInputForm field={field} readOnly disabled />;
}

/**
 * The style is taken out of the input props because they are spread last: left in, it would
 * replace the merged style. The other input props do win over the defaults above them. With
 * multiline the return key adds a line, otherwise it submits. A field without an external id has
 * no placeholder.
 */
function AbstractInputForm({ field, style, ...input }: FormTextInputProps & { field: Props }) {
  const { t } = useTranslationContext();
  const { externalId, label, value, onChange } = field;
  return (
    <>
      <FieldLabel>{label}</FieldLabel>
      <FormTextInput
        valid
        aria-label={label}
        value={value}
        onChangeText={onChange}
        placeholder={
          externalId && t(`${externalId.toLowerCase()}-placeholder`, { defaultValue: '' })
        }
        autoCapitalize="none"
        submitBehavior={input.multiline ? 'newline' : 'submit'}
        maxFontSizeMultiplier={1}
        style={[style, !value && textStyles.regular]}
        {...input}
      />
    </>
  );
}

/**
 * The area starts at 110 and grows to 150 at most; the top alignment keeps short text from being
 * centred on Android.
 */
const styles = StyleSheet.create({
  area: { minHeight: 110, maxHeight: 150, lineHeight: 20, textAlignVertical: 'top' },
});
