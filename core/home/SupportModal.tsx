/*
 * Shows a form with a subject and a message and sends them to support. The texts come from the
 * route, so the caller decides the wording, and the typed text lives in local state. Sending
 * clears the last error, then dispatches the request with two callbacks: success closes the screen
 * and shows a message, failure keeps the form open with an error. While the request is under way
 * the button is disabled, so it can't be sent twice.
 */
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useState } from 'react';
import { KeyboardAvoidingView, ScrollView, StyleSheet } from 'react-native';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { useAppDispatch } from '../store/hooks';
import { useIsPressed } from '../store/press';
import {
  COLOR_GREY_NIGHT,
  COLOR_WHITE_DEFAULT,
  FONT_REGULAR,
  SPACING_L,
  SPACING_M,
} from '../theme/theme';
import { Button } from '../ui/buttons/Button';
import { DropDownHolder } from '../ui/dialogs/DropDownHolder';
import { FormTextInput } from '../ui/forms/FormTextInput';
import { KvTextError } from '../ui/forms/KvTextError';
import { HeaderRight } from '../ui/headers/HeaderRight';
import { useHeaderOffset } from '../ui/headers/useHeaderOffset';
import { KvText } from '../ui/KvText';
import { useTypedText } from '../ui/routes/typedText';
import { type ScreenProps, useClosing } from '../ui/routes/useClosing';
import { contactSupport, SEND_SUPPORT_MAIL } from './contactSupport';

/** Every text is already translated. */
export type SupportFormRouteParams = {
  /**
   * Set as the header's title by an effect, not drawn in the form.
   */
  title: string;
  desc: string;
  placeholderSubject: string;
  placeholderMessage: string;
  /**
   * Used twice, as the visible label and as the button's accessible name.
   */
  buttonLabel: string;
  /**
   * Shown only after the form has closed, so it has to make sense on the screen below.
   */
  successMessage: string;
};

export function SupportModal({ route }: ScreenProps<SupportFormRouteParams>) {
  const { title, desc, placeholderSubject, placeholderMessage, buttonLabel } = route.params;
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  // The keyboard view measures from its own top, below the header. Without this offset its padding
  // would be too small and the keyboard could cover the end of the form.
  const offset = useHeaderOffset();
  const { close } = useClosing();
  const [subject, setSubject] = useState('');
  const [message, setMessage] = useState('');
  // The joined text is empty only when both fields are, so one letter in either of them counts as
  // typed text.
  useTypedText(subject + message !== '');
  // Comes from the store and not from local state, so neither callback has to reset it.
  const isSending = useIsPressed(SEND_SUPPORT_MAIL);
  // An empty string stands for no error and keeps the error line out of the form.
  const [error, setError] = useState('');

  // The title and the close button belong to the navigator's header, so they are set through its
  // options, before the first paint.
  useLayoutEffect(() => {
    const closeButton = () => (
      <HeaderRight icon="close" iconSize={16} onPress={() => navigation.goBack()} />
    );
    navigation.setOptions({ title, headerRight: closeButton } as object);
  }, [navigation, title]);

  // Touches neither the subject nor the message, so the user can send the same text again.
  const fail = () => setError(t('error-default'));
  // The message is handed to close as a callback instead of being shown first, which ties it to
  // the closing of this screen.
  const succeed = () =>
    close(() => DropDownHolder.showNeutralMessage(route.params.successMessage, 5000));

  // Doesn't check the fields itself: the button is disabled while either of them is empty.
  const send = () => {
    // Cleared before the request, or the error of an earlier attempt would stay in view during the
    // new one.
    setError('');
    dispatch(contactSupport({ subject, message }, succeed, fail));
  };

  return (
    <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={offset} style={styles.screen}>
      <ScrollView contentContainerStyle={styles.form} keyboardShouldPersistTaps="handled">
        <KvText style={styles.text}>{desc}</KvText>
        <FormTextInput
          valid
          placeholder={placeholderSubject}
          placeholderTextColor={COLOR_GREY_NIGHT}
          value={subject}
          onChangeText={setSubject}
          style={[styles.field, styles.subject]}
        />
        <FormTextInput
          valid
          multiline
          maxLength={2000}
          maxFontSizeMultiplier={1}
          placeholder={placeholderMessage}
          placeholderTextColor={COLOR_GREY_NIGHT}
          value={message}
          onChangeText={setMessage}
          style={[styles.field, styles.message]}
        />
        {error !== '' && <KvTextError error={error} />}
        <Button
          loading={isSending}
          loadingProps={{ color: COLOR_WHITE_DEFAULT }}
          disabled={subject === '' || message === '' || isSending}
          onPress={send}
          aria-label={buttonLabel}
        >
          <KvText style={styles.buttonLabel}>{buttonLabel}</KvText>
        </Button>
      </ScrollView>
    </KeyboardAvoidingView>
  );
}

/**
 * The message has a fixed height, and its font doesn't grow with the system's setting. On Android
 * a multiline field centres its text unless textAlignVertical puts it at the top.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: COLOR_WHITE_DEFAULT },
  form: { padding: SPACING_L, gap: SPACING_M },
  text: { fontFamily: FONT_REGULAR, lineHeight: 20 },
  field: { paddingHorizontal: 10, fontFamily: FONT_REGULAR },
  subject: { height: 46 },
  message: { height: 200, paddingVertical: 13, textAlignVertical: 'top' },
  buttonLabel: { fontSize: 18, color: COLOR_WHITE_DEFAULT },
});
