/*
 * Lets the user type a new address and hands it on to be added. The keyboard's submit key and the
 * plus button run the same submit, which checks the text before anything is sent. A valid address
 * goes to add, which asks for the password; the text stays in the field until the platform has
 * accepted the address.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { DEFAULT_FONT, FONT_REGULAR, SPACING_M } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { DropDownHolder } from '../../ui/dialogs/DropDownHolder';
import { FormTextInput } from '../../ui/forms/FormTextInput';
import { KvIcon } from '../../ui/KvIcon';
import { isOneAddress } from './addresses';
import { useEmailActions } from './useEmailActions';

/**
 * Used twice below: as the button's width and as the input's right padding, so that typed text
 * never runs under the button.
 */
const BUTTON_WIDTH = 50;

/** The row that adds an address. */
export function EmailForm() {
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  const { add } = useEmailActions();
  const [text, setText] = useState('');
  const submit = () => {
    // Spaces at the ends, which keyboards often add, are dropped before the check, and the trimmed
    // text is what gets sent.
    const email = text.trim();
    // The field is emptied by the callback, not here. A cancelled dialog or a wrong password
    // leaves the address in place for another try.
    if (isOneAddress(email)) add(email, () => setText(''));
    else DropDownHolder.showErrorMessage(t('addMembers-invalid-address'));
  };
  return (
    <View style={styles.row}>
      <FormTextInput
        valid
        value={text}
        onChangeText={setText}
        onSubmitEditing={submit}
        placeholder={t('email-address-input-placeholder')}
        keyboardType="email-address"
        autoComplete="email"
        textContentType="emailAddress"
        autoCapitalize="none"
        autoCorrect={false}
        clearButtonMode="while-editing"
        submitBehavior="submit"
        maxFontSizeMultiplier={1}
        style={[styles.input, { fontFamily: text ? DEFAULT_FONT : FONT_REGULAR }]}
      />
      <Touchable aria-label={t('email-address-add')} onPress={submit} style={styles.button}>
        <KvIcon name="plus" size={25} color={config.color.primary} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { marginHorizontal: SPACING_M, marginBottom: SPACING_M },
  input: { paddingRight: BUTTON_WIDTH },
  button: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    width: BUTTON_WIDTH,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
