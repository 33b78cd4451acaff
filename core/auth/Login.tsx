import { useNavigation } from '@react-navigation/native';
import { Image } from 'expo-image';
import { StatusBar } from 'expo-status-bar';
import { useState } from 'react';
import {
  KeyboardAvoidingView,
  Platform,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { BLOCKED_ACCOUNT, getErrorMessage } from '../api/errorMessages';
import background from '../assets/background.png';
import logo from '../assets/kelvaro.png';
import { useConfigContext } from '../config/ConfigProvider';
import { CustomScreensKeys } from '../config/CustomComponentsProvider';
import { os } from '../device/application';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { useAppDispatch } from '../store/hooks';
import { miscActions } from '../tables/appli';
import { COLOR_WHITE_DEFAULT, FONT_REGULAR, SPACING_L } from '../theme/theme';
import { KvButton } from '../ui/buttons/KvButton';
import { Touchable } from '../ui/buttons/Touchable';
import { KvText } from '../ui/KvText';
import { Size, Spacer } from '../ui/layout/Spacer';
import type { Opener } from '../ui/routes/openRoute';
import { withComponentOverride } from '../ui/withComponentOverride';
import { ForgotPasswordLink } from './components/ForgotPasswordLink';
import { SaveButton } from './components/SaveButton';
import { SessionEndNotice } from './components/SessionEndNotice';
import { SessionError } from './components/SessionError';
import { SigninForm } from './components/SigninForm';
import { openOffline } from './openOffline';
import { readExpiredPassword } from './readExpiredPassword';
import { useIsSigningIn } from './useIsSigningIn';
import { useKeyboardIsOpen } from './useKeyboardIsOpen';
import { useRefusal } from './useRefusal';

/** Where a signed-out user arrives: the sign-in form and the ways around it. */
function CoreLogin() {
  const { t } = useTranslationContext();
  const { color } = useConfigContext().config;
  const { top, bottom } = useSafeAreaInsets();
  const navigation = useNavigation<Opener>();
  const dispatch = useAppDispatch();
  const isSigningIn = useIsSigningIn();
  const [userLogin, setUserLogin] = useState('');
  useRefusalAlert(userLogin);

  const open = (screen: 'SignUp' | 'OtherConnectionsModal', params?: { mode: 'button' }) => {
    dispatch(miscActions.clearError());
    openOffline(navigation, screen, params);
  };

  return (
    <View style={styles.screen}>
      <StatusBar style="dark" />
      <Image source={background} accessible={false} style={StyleSheet.absoluteFill} />
      <KeyboardAvoidingView behavior="padding" style={[styles.screen, { paddingTop: top }]}>
        <ScrollView
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[styles.content, { paddingBottom: bottom + SPACING_L }]}
        >
          <Logo />
          <View style={styles.column}>
            <SessionEndNotice />
            <SigninForm setUserLogin={setUserLogin} />
            <ForgotPasswordLink />
            <SessionError />
            <Spacer size={Size.XXXL} />
            <SaveButton isBusy={isSigningIn}>{t('loginPage-signin')}</SaveButton>
            <Spacer size={Size.XXXL} />
            <KvButton
              height={45}
              onPress={() => open('OtherConnectionsModal', { mode: 'button' })}
              style={[styles.other, { borderColor: color.primary }]}
            >
              <KvText style={[styles.otherLabel, { color: color.primary }]}>
                {t('loginPage-other')}
              </KvText>
            </KvButton>
          </View>
          <View style={styles.footer}>
            <KvText style={styles.question}>{t('register-signup-no-account')}</KvText>
            <Touchable onPress={() => open('SignUp')} style={styles.signUp}>
              <KvText style={[styles.signUpLabel, { color: color.primary }]}>
                {t('register-signup')}
              </KvText>
            </Touchable>
          </View>
        </ScrollView>
      </KeyboardAvoidingView>
    </View>
  );
}
CoreLogin.displayName = CustomScreensKeys.Login;

export const Login = withComponentOverride(CoreLogin);

/** Makes room for the form while the keyboard is open. */
function Logo() {
  const { width, height } = useWindowDimensions();
  const isKeyboardOpen = useKeyboardIsOpen();
  const [large, small] = height <= 667 ? [width / 4, width / 5] : [width / 3, width / 4];
  const logoHeight = isKeyboardOpen ? small : large;
  const animated = useAnimatedStyle(() => ({ height: withTiming(logoHeight) }));
  return (
    <Animated.View style={[styles.logo, animated]}>
      <Image source={logo} alt="Kelvaro" contentFit="contain" style={StyleSheet.absoluteFill} />
    </Animated.View>
  );
}

/** Refusals that the user has to do something about get a dialog of their own. */
function useRefusalAlert(userLogin: string) {
  const { t } = useTranslationContext();
  const navigation = useNavigation<Opener>();
  const dispatch = useAppDispatch();

  useRefusal((error) => {
    const renewal = readExpiredPassword(error, userLogin);
    if (renewal) {
      openOffline(navigation, 'AlertModal', {
        type: 'WARNING',
        message: getErrorMessage(error, t),
        buttonText: t('loginPage-renew'),
        redirection: { screen: 'Offline', params: { screen: 'RenewPassword', params: renewal } },
      });
    } else if (BLOCKED_ACCOUNT.includes(error.message)) {
      openOffline(navigation, 'AlertModal', {
        type: 'ERROR',
        message: getErrorMessage(error, t),
        onPress: () => dispatch(miscActions.clearError()),
      });
    }
  });
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'space-between' },
  logo: { alignSelf: 'stretch', marginTop: SPACING_L, marginBottom: os === 'android' ? 60 : 30 },
  column: { width: Platform.isTV ? '60%' : '90%' },
  other: { borderWidth: 1, backgroundColor: COLOR_WHITE_DEFAULT },
  otherLabel: { fontSize: 17 },
  footer: { alignItems: 'center', marginTop: SPACING_L },
  question: { fontFamily: FONT_REGULAR },
  signUp: { justifyContent: 'center', minHeight: 44, paddingHorizontal: SPACING_L },
  signUpLabel: { fontSize: 17 },
});
