/*
 * Draws one field of the identity form from its template item: a switch for a yes-or-no item, a
 * text input for the others. It keeps no state, since the value comes from the form and each edit
 * goes straight back through onChange. The form also decides whether the field counts as missing.
 */
import { StyleSheet, type TextInputProps, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_GREY_NIGHT, FONT_REGULAR, SPACING_XS } from '../../theme/theme';
import { FormTextInput } from '../../ui/forms/FormTextInput';
import { KvTextError } from '../../ui/forms/KvTextError';
import { SwitchRow } from '../../ui/forms/SwitchRow';
import { KvText } from '../../ui/KvText';
import { type AccountFormTemplateItem, FormElementType, type TemplateId } from './accountForm';

/**
 * Tells the system's autofill what each text field holds. The secrecy item needs no entry because
 * it is drawn as a switch.
 */
const PURPOSES: Partial<Record<TemplateId, TextInputProps>> = {
  identifier_primary: { autoComplete: 'username', textContentType: 'username' },
  identity_firstname: { autoComplete: 'given-name', textContentType: 'givenName' },
  identity_lastname: { autoComplete: 'family-name', textContentType: 'familyName' },
};

type Props = {
  item: AccountFormTemplateItem;
  /**
   * A boolean for the switch and a string for the inputs. buildFormData turns a null name into an
   * empty string, so the input doesn't show the word "null".
   */
  value: string | boolean | undefined;
  isMissing: boolean;
  onChange: (value: string | boolean) => void;
};

/** One field of the personal information, with its error and its help. */
export function FormElement({ item, value, isMissing, onChange }: Props) {
  const { t } = useTranslationContext();
  const label = t(item.label);
  // A read-only field loses its star as well as its editing, which agrees with getMissingFields:
  // only fields of type INPUT must be filled.
  const isReadOnly = item.type === FormElementType.TEXT_READONLY;
  // Label and help are catalogue keys, translated here. helpOptions fills in the help's variables,
  // such as the list of aliases.
  return (
    <View style={styles.element}>
      {item.type === FormElementType.YN ? (
        <SwitchRow label={label} value={Boolean(value)} onChange={onChange} />
      ) : (
        <>
          <KvText numberOfLines={1}>{isReadOnly ? label : `${label} *`}</KvText>
          <FormTextInput
            {...PURPOSES[item.id]}
            aria-label={label}
            value={String(value)}
            onChangeText={onChange}
            readOnly={isReadOnly}
            disabled={isReadOnly}
            valid={!isMissing}
            autoCapitalize="none"
            autoCorrect={false}
            maxFontSizeMultiplier={1}
            submitBehavior="submit"
          />
        </>
      )}
      {isMissing && <KvTextError error={t('mandatory-field')} />}
      {item.help && <KvText style={styles.help}>{t(item.help, item.helpOptions)}</KvText>}
    </View>
  );
}

const styles = StyleSheet.create({
  element: { gap: SPACING_XS },
  help: { color: COLOR_GREY_NIGHT, fontFamily: FONT_REGULAR, fontSize: 12, lineHeight: 16 },
});
