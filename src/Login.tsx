import { Image } from 'expo-image';
import { StatusBar } from 'expo-status-bar';
import {
  ActivityIndicator,
  Platform,
  Pressable,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';
import { SessionEndNotice } from '../core/auth/components/SessionEndNotice';
import { useModalSignIn } from '../core/auth/useModalSignIn';
import { useConfigContext } from '../core/config/ConfigProvider';
import { openUrl } from '../core/device/addresses/urlOpener';
import { useTranslationContext } from '../core/i18n/TranslationProvider';
import { Provider } from '../core/session/oauth';
import {
  COLOR_BLACK_LIGHT,
  COLOR_GREY_LIGHT,
  COLOR_WHITE_DEFAULT,
  FONT_REGULAR,
  SPACING_S,
} from '../core/theme/theme';
import { Button } from '../core/ui/buttons/Button';
import { Touchable } from '../core/ui/buttons/Touchable';
import { KvText } from '../core/ui/KvText';
import { Size, Spacer } from '../core/ui/layout/Spacer';
import background from './pictures/background.png';
import connection from './pictures/connection.png';
import kelvaro from './pictures/kelvaro.png';
import logo from './pictures/logo-header.png';

const EDGES = ['top', 'left', 'right'] as const;

/** Signs in with the account that people have at Nivora. */
export function Login() {
  const { t } = useTranslationContext();
  const { color, env } = useConfigContext().config;
  const { height } = useWindowDimensions();
  const { oAuth, loadSigninModal, isLoading } = useModalSignIn();
  const mainHeight = height - (Platform.OS === 'ios' && height >= 800 ? 160 : 105);
  return (
    <SafeAreaView edges={EDGES} style={styles.screen}>
      <StatusBar style="dark" />
      <Image source={background} accessible={false} style={StyleSheet.absoluteFill} />
      <ScrollView
        alwaysBounceVertical={false}
        style={[styles.main, { flexBasis: mainHeight }]}
        contentContainerStyle={styles.content}
      >
        <Image
          source={logo}
          alt={env.APP_NAME}
          contentFit="contain"
          style={[styles.picture, { height: mainHeight * 0.2 }]}
        />
        <Spacer size={Size.XL} />
        <Image
          source={connection}
          accessible={false}
          contentFit="contain"
          style={[styles.picture, { height: mainHeight * 0.45 }]}
        />
        <Spacer size={Size.XXL} />
        <SessionEndNotice />
        {isLoading ? (
          <View style={styles.waiting}>
            <ActivityIndicator
              aria-label={t('common-loading')}
              size="large"
              color={color.primary}
            />
          </View>
        ) : (
          <Button
            aria-label={t('loginPage-signin')}
            onPress={oAuth(Provider.NIVORA)}
            style={styles.signIn}
          >
            <KvText style={styles.signInLabel}>{t('loginPage-signin')}</KvText>
          </Button>
        )}
        <Spacer size={Size.XXL} />
      </ScrollView>
      <Footer onLongPress={loadSigninModal} />
    </SafeAreaView>
  );
}

/** A long press on the credit opens the sign-in with a login and a password. */
function Footer({ onLongPress }: { onLongPress: () => void }) {
  const { t } = useTranslationContext();
  const { app } = useConfigContext().config;
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.footer, { paddingBottom: bottom }]}>
      <View style={styles.links}>
        <FooterLink label={t('terms-and-conditions')} address={app.legalMentionsUrl} />
        <FooterLink label={t('privacy')} address={t('privacy-policy-url')} />
      </View>
      <Pressable onLongPress={onLongPress} style={styles.credit}>
        <KvText style={styles.footerText}>{t('designed-by')}</KvText>
        <Image source={kelvaro} alt="Kelvaro" contentFit="contain" style={styles.maker} />
      </Pressable>
    </View>
  );
}

function FooterLink({ label, address }: { label: string; address: string }) {
  return (
    <Touchable
      accessibilityRole="link"
      onPress={() => openUrl(address).catch(() => undefined)}
      style={styles.link}
    >
      <KvText style={styles.footerText}>{label}</KvText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: COLOR_WHITE_DEFAULT },
  // It gives way where the phone's own bars leave the footer too little room.
  main: { flexGrow: 0, flexShrink: 1 },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'space-between' },
  picture: { width: '80%' },
  waiting: { justifyContent: 'center', height: 42 },
  signIn: { width: '80%' },
  signInLabel: { fontSize: 22, color: COLOR_WHITE_DEFAULT },
  footer: {
    flexGrow: 1,
    flexShrink: 0,
    justifyContent: 'center',
    backgroundColor: COLOR_GREY_LIGHT,
  },
  links: { flexDirection: 'row', justifyContent: 'space-evenly' },
  link: { justifyContent: 'center', minHeight: 44, paddingHorizontal: SPACING_S },
  footerText: { fontFamily: FONT_REGULAR, fontSize: 14, color: COLOR_BLACK_LIGHT },
  credit: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    alignSelf: 'center',
    gap: SPACING_S,
    minHeight: 44,
  },
  maker: { width: 78, height: 18 },
});
