/*
 * Collects a one-time code and sends it with the login result that arrived as route params, which
 * is how an interrupted sign-in goes on. The factor announced in that result picks the heading and
 * text. The running request is kept in a ref so that cancel can abort it, and cancel also signs
 * out a user who is already connected. SessionError shows a refusal, while Help offers a mail to
 * support.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../config/ConfigProvider';
import { canOpenUrl, openUrl } from '../device/addresses/urlOpener';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { authActions, selectIsConnected } from '../session/auth';
import type { LoginResult } from '../session/restApi';
import { announcedFactor, MFATypes } from '../session/secondFactor';
import { useAppDispatch, useAppStore } from '../store/hooks';
import { press } from '../store/press';
import { miscActions } from '../tables/appli';
import {
  COLOR_BLACK_DEFAULT,
  COLOR_GREY_BG,
  COLOR_GREY_DARK,
  COLOR_WHITE_DEFAULT,
  FONT_REGULAR,
  SPACING_L,
  SPACING_M,
  SPACING_S,
} from '../theme/theme';
import { Button } from '../ui/buttons/Button';
import { DropDownHolder } from '../ui/dialogs/DropDownHolder';
import { FormPage } from '../ui/forms/FormPage';
import { FormTextInput } from '../ui/forms/FormTextInput';
import { useMount } from '../ui/hooks/useMount';
import { KvText } from '../ui/KvText';
import { type ScreenProps, useClosing } from '../ui/routes/useClosing';
import { SessionError } from './components/SessionError';
import { useIsSigningIn } from './useIsSigningIn';

/**
 * Prefixes of translation keys. TOTP gives 'mfa-totp-modal-title' for the heading and
 * 'mfa-totp-modal-text' for the explanation.
 */
const TEXTS = { [MFATypes.TOTP]: 'mfa-totp-modal', [MFATypes.OTPTEL]: 'mfa-otptel-modal' };

/** Asks for the code that a sign-in still needs. */
export function OtpAuth({ route }: ScreenProps<LoginResult>) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const { getState } = useAppStore();
  const { close } = useClosing();
  const isSigningIn = useIsSigningIn();
  const [code, setCode] = useState('');
  // A ref rather than state: storing the request needs no new render, and cancel reads whatever
  // was stored last.
  const checking = useRef<{ abort: () => void }>(undefined);
  // May be empty, in which case the heading and text are left out but the code can still be
  // entered.
  const factor = announcedFactor(route.params);

  // Drops an error left by an earlier screen, so that SessionError doesn't show it as if this code
  // had been refused.
  useMount(() => {
    dispatch(miscActions.clearError());
  });

  // The request is stored before it is returned, so cancel can reach it while it runs. Returning
  // it hands press the promise of the whole attempt.
  const validate = () =>
    press('second factor', () => {
      const signingIn = dispatch(authActions.otpAuthenticatedAsync({ code, data: route.params }));
      checking.current = signingIn;
      return signingIn;
    });
  // Aborts first, then reads the connection state, and closes last. Before a first try the ref is
  // undefined and the abort is skipped. The state comes from getState at the moment of the press,
  // since a value selected at render could be out of date here.
  const cancel = () => {
    checking.current?.abort();
    // The code was right, and only the admission is still asked for.
    if (selectIsConnected(getState())) dispatch(authActions.loggedOutAsync());
    dispatch(authActions.errorCleared());
    close();
  };

  // While signing in, the validate button has no press handler, so a second tap can't send the
  // code twice. An empty code disables it.
  return (
    <FormPage keepsTaps color={COLOR_GREY_BG} style={styles.page}>
      <View style={styles.card}>
        {factor && (
          <>
            <KvText role="heading" style={styles.title}>
              {t(`${TEXTS[factor]}-title`)}
            </KvText>
            <KvText style={styles.text}>{t(`${TEXTS[factor]}-text`)}</KvText>
          </>
        )}
        <FormTextInput
          valid
          autoFocus
          aria-label="code"
          placeholder="code"
          keyboardType="numeric"
          autoComplete="one-time-code"
          textContentType="oneTimeCode"
          returnKeyType="done"
          maxFontSizeMultiplier={1}
          value={code}
          onChangeText={setCode}
          style={styles.code}
        />
        <SessionError />
        <Help />
        <View style={styles.buttons}>
          <Button onPress={cancel} style={[styles.button, styles.cancel]}>
            {t('cancel')}
          </Button>
          <Button
            disabled={code === ''}
            loading={isSigningIn}
            loadingProps={{ color: COLOR_WHITE_DEFAULT }}
            onPress={isSigningIn ? undefined : validate}
            style={styles.button}
          >
            {t('validate')}
          </Button>
        </View>
      </View>
    </FormPage>
  );
}

/**
 * Offers support by mail, in the app's primary color.
 */
function Help() {
  const { t } = useTranslationContext();
  const { app, color } = useConfigContext().config;
  // Ends in one of three ways: the mail address opens, canOpenUrl answers no and 'invalid-link' is
  // shown, or one of the two calls throws and 'unavailable-link' is shown.
  const writeMail = async () => {
    const address = `mailto:${app.supportMail}`;
    // The message is the translated text followed directly by the address, mailto: prefix
    // included, so the user can still read where to write.
    const complain = (key: string) => DropDownHolder.showCustomDropDown(`${t(key)}${address}`);
    try {
      // openUrl is awaited so that its rejection lands in the catch below instead of going
      // unhandled.
      if (await canOpenUrl(address)) await openUrl(address);
      else complain('invalid-link');
    } catch {
      complain('unavailable-link');
    }
  };
  return (
    <View style={styles.help}>
      <KvText style={styles.small}>{t('mfa-modal-help')}</KvText>
      <KvText
        role="link"
        onPress={writeMail}
        style={[styles.small, styles.contact, { color: color.primary }]}
      >
        {t('mfa-modal-contact')}
      </KvText>
    </View>
  );
}

/**
 * The code box has a fixed size of 120 by 50, which is why its input forbids font scaling. The
 * cancel style follows button in the style array and changes just the background, so both buttons
 * share the row equally.
 */
const styles = StyleSheet.create({
  page: { paddingVertical: SPACING_S },
  card: {
    alignSelf: 'center',
    alignItems: 'center',
    width: '95%',
    padding: SPACING_L,
    borderRadius: 8,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  title: { fontSize: 20, textAlign: 'center', color: COLOR_BLACK_DEFAULT },
  text: { marginTop: SPACING_S, fontFamily: FONT_REGULAR, lineHeight: 20, textAlign: 'center' },
  code: {
    width: 120,
    height: 50,
    marginTop: SPACING_M,
    paddingVertical: 0,
    fontSize: 20,
    textAlign: 'center',
  },
  help: { alignItems: 'center', marginTop: SPACING_M },
  small: { fontFamily: FONT_REGULAR, fontSize: 13, lineHeight: 20 },
  contact: { paddingVertical: 12, textDecorationLine: 'underline' },
  buttons: { flexDirection: 'row', gap: SPACING_M, alignSelf: 'stretch' },
  button: { flex: 1, minWidth: 100 },
  cancel: { backgroundColor: COLOR_GREY_DARK },
});
