/*
 * Draws the fields that a form template lists, binding each to react-hook-form through a
 * controller under the field's id. The form object supplies the template, the control and the
 * errors, and the component registers that same object with the form-registration hook. The first
 * field gets the focus on mount, and again after a refusal if the form does not keep its values.
 */
import { useNavigation } from '@react-navigation/native';
import { Controller } from 'react-hook-form';
import { StyleSheet, View } from 'react-native';
import type { Schema } from 'yup';
import { type Translate, useTranslationContext } from '../../i18n/TranslationProvider';
import { InputForm } from '../../ui/forms/InputForm';
import { useFormRegistration } from '../../ui/forms/useFormRegistration';
import { useMount } from '../../ui/hooks/useMount';
import { type Size, sizer } from '../../ui/layout/Spacer';
import type { FormTemplateField, useTemplateForm } from '../forms/useTemplateForm';
import { useRefusal } from '../useRefusal';

type Props = {
  form: ReturnType<typeof useTemplateForm>;
  /** Between two fields. */
  gap: Size;
  /** Without, a wrong field only gets its red border. */
  errorDescription?: boolean;
  /**
   * Adds ' *' to the placeholder of the fields whose constraints demand a value.
   */
  marksRequired?: boolean;
};

/**
 * For a string schema, yup's required() adds a test of this name, which describe() then lists.
 */
const isRequired = (constraints: Schema) =>
  constraints.describe().tests.some(({ name }) => name === 'required');

/**
 * A list of keys makes one sentence: the translated parts are joined without a separator and
 * closed with a full stop. Parts that read 'One digit' and ', one capital' give 'One digit, one
 * capital.', so the catalogue texts have to bring their own commas and spaces. A single key gets
 * no added full stop.
 */
function helpText({ help, helpOptions }: FormTemplateField, t: Translate) {
  if (!Array.isArray(help)) return help && t(help, helpOptions);
  return `${help.map((key) => t(key, helpOptions)).join('')}.`;
}

/** The fields of a signed-out form. It opens ready to be typed into. */
export function TemplateForm({ form, gap, errorDescription, marksRequired = false }: Props) {
  const { t } = useTranslationContext();
  const { templateData, control, errors } = form;
  useFormRegistration(form);
  const navigation = useNavigation();
  const focusFirst = () => {
    // A template without fields has nothing to focus.
    if (templateData[0]) form.setFocus(templateData[0].id);
  };
  useMount(focusFirst);
  // An emptied form is typed into again, unless the refusal opens a dialog. In the others the
  // keyboard would hide the reason.
  useRefusal(() => {
    // The timer puts off the focus check until the current work is done. A dialog opened by then
    // has taken the focus from this screen, and the keyboard stays down.
    if (!form.keepsValues) setTimeout(() => navigation.isFocused() && focusFirst());
  });
  return (
    <View style={[styles.fields, { gap: sizer(gap) }]}>
      {templateData.map((field) => {
        const hasStar = marksRequired && isRequired(field.constraints);
        const label = t(field.label, field.translationOptions);
        return (
          <Controller
            key={field.id}
            control={control}
            name={field.id}
            render={({ field: { ref, value, onChange } }) => (
              <InputForm
                ref={ref}
                value={value}
                onChange={onChange}
                placeholder={hasStar ? `${label} *` : label}
                isPassword={field.isPassword}
                autoComplete={field.autoComplete}
                keyboardType={field.keyboard}
                numberOfLines={field.numberOfLines}
                help={helpText(field, t)}
                error={errors[field.id] as { type?: string; message?: string } | undefined}
                errorDescription={errorDescription}
              />
            )}
          />
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({ fields: { alignSelf: 'stretch' } });
