/*
 * Shows an error, a notice or a warning on a centred card, with one confirming button and, on
 * request, a cancelling one. The kind picks the button's colour and the usual picture, and the
 * route's parameters may replace the picture and the texts. Confirming hands the follow-up action
 * to `close`, whereas cancelling, going back or pressing beside the card closes without it.
 */
import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import {
  COLOR_BLUE_DEFAULT,
  COLOR_GREY_DARK,
  COLOR_RED_BRIGHT,
  COLOR_WHITE_DEFAULT,
  COLOR_YELLOW_DARK,
  FONT_REGULAR,
  SPACING_L,
  SPACING_M,
  SPACING_S,
} from '../../theme/theme';
import { KvButton } from '../buttons/KvButton';
import { useMount } from '../hooks/useMount';
import { KvIcon } from '../KvIcon';
import { KvText } from '../KvText';
import { Size, Spacer } from '../layout/Spacer';
import { openRoute } from '../routes/openRoute';
import { type ScreenProps, useClosing } from '../routes/useClosing';
import { DialogCard } from './DialogCard';
import { Modal } from './Modal';

export type AlertModalRouteParams = {
  type?: 'ERROR' | 'INFO' | 'WARNING';
  message?: string;
  title?: string;
  /** Drawn in place of the kind's own picture. */
  header?: ReactNode;
  /**
   * An empty text counts as missing too and gives "OK".
   */
  buttonText?: string;
  withCancelButton?: boolean;
  onPress?: () => void;
  /** Opened on confirmation, in place of `onPress`. */
  redirection?: { screen: keyof KelvaroRoutes; params?: object };
};

const emoji = (character: string) => (
  <KvText aria-hidden style={{ fontSize: 50 }}>
    {character}
  </KvText>
);

/**
 * The pictures are elements built once, when the module loads, and shared by all alerts. That
 * works because they depend on neither props nor context of the alert.
 */
const KINDS = {
  ERROR: { color: COLOR_RED_BRIGHT, header: emoji('\u{1F622}') },
  INFO: {
    color: COLOR_BLUE_DEFAULT,
    header: (
      <View style={{ paddingBottom: SPACING_M }}>
        <KvIcon name="informations" size={50} color={COLOR_BLUE_DEFAULT} />
      </View>
    ),
  },
  WARNING: { color: COLOR_YELLOW_DARK, header: emoji('\u26A0\uFE0F') },
};

export function Alert({ route }: ScreenProps<AlertModalRouteParams>) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const { close } = useClosing();
  // An alert without a kind is an error, which also decides its title and colour.
  const { type = 'ERROR', message, buttonText, withCancelButton = false } = route.params;
  const { onPress, redirection } = route.params;
  const kind = KINDS[type];
  // Only errors have a title of their own. An `INFO` without one shows no heading, and an error
  // given an empty title loses its heading as well, since the default applies to `undefined`
  // alone.
  const { title = type === 'ERROR' ? t('error-error') : '' } = route.params;
  const header = route.params.header ?? kind?.header;

  // Route parameters are checked at compile time only, so an unknown kind can still arrive. The
  // route then has nothing to draw and closes itself, after mounting rather than during the
  // render.
  useMount(() => {
    if (!kind) close();
  });
  // Has to stay below the hooks, which must run in the same order on every render.
  if (!kind) return null;

  // With a `redirection`, `onPress` is ignored. With neither, `close` receives `undefined` and the
  // button merely dismisses the alert.
  const confirm = () =>
    close(
      redirection
        ? () => openRoute(navigation, redirection.screen, redirection.params as never)
        : onPress,
    );

  return (
    <Modal onClose={() => close()}>
      <DialogCard
        style={styles.card}
        footer={
          <View style={styles.buttons}>
            {withCancelButton && (
              <AlertButton
                label={t('common-cancel')}
                color={COLOR_GREY_DARK}
                onPress={() => close()}
              />
            )}
            <AlertButton label={buttonText || 'OK'} color={kind.color} onPress={confirm} />
          </View>
        }
      >
        <View style={styles.texts}>
          {header}
          {!!route.params.header && title === '' && <Spacer size={Size.L} />}
          {title !== '' && (
            <KvText role="heading" style={[styles.title, header ? styles.underHeader : undefined]}>
              {title}
            </KvText>
          )}
          <KvText style={styles.message}>{message}</KvText>
        </View>
      </DialogCard>
    </Modal>
  );
}

type ButtonProps = { label: string; color: string; onPress: () => void };

/**
 * Buttons share the row equally, so a lone one fills it. A label too long for its half shrinks to
 * stay on one line.
 */
function AlertButton({ label, color, onPress }: ButtonProps) {
  return (
    <KvButton height={35} buttonColor={color} onPress={onPress} style={styles.button}>
      <KvText numberOfLines={1} adjustsFontSizeToFit style={styles.label}>
        {label}
      </KvText>
    </KvButton>
  );
}

const styles = StyleSheet.create({
  card: { width: '80%', paddingHorizontal: 0 },
  texts: { alignItems: 'center' },
  title: { fontSize: 20, textAlign: 'center', marginBottom: SPACING_L, maxWidth: '85%' },
  underHeader: { marginTop: SPACING_L },
  message: {
    fontFamily: FONT_REGULAR,
    fontSize: 16,
    lineHeight: 20,
    textAlign: 'center',
    maxWidth: '85%',
  },
  buttons: { flexDirection: 'row', alignSelf: 'center', width: '85%', gap: SPACING_S },
  button: { flex: 1, paddingHorizontal: SPACING_S },
  label: { fontSize: 17, color: COLOR_WHITE_DEFAULT },
});
