import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { useTranslationContext } from '../i18n/TranslationProvider';
import {
  STATUS_ERROR,
  STATUS_WAITING_NETWORK,
  STATUS_WAITING_SENDING,
  type TmpStatus,
} from '../tables/unsentWrites';
import { COLOR_GREY_DARK, COLOR_RED_BRIGHT, FONT_REGULAR } from '../theme/theme';
import { KvText } from './KvText';

const TEXTS: Partial<Record<TmpStatus, string>> = {
  [STATUS_WAITING_NETWORK]: 'common-sending-waiting-network',
  [STATUS_WAITING_SENDING]: 'common-sending',
  [STATUS_ERROR]: 'common-sending-error',
};

type Props = { status?: TmpStatus; style?: StyleProp<TextStyle> };

/** The line under a post, comment or chat message that the platform doesn't have yet. */
export function SendingState({ status, style }: Props) {
  const { t } = useTranslationContext();
  const text = status && TEXTS[status];
  if (!text) return null;
  return (
    <KvText
      aria-live="polite"
      style={[styles.line, status === STATUS_ERROR && styles.failed, style]}
    >
      {t(text)}
    </KvText>
  );
}

const styles = StyleSheet.create({
  line: { fontFamily: FONT_REGULAR, fontSize: 12, lineHeight: 16, color: COLOR_GREY_DARK },
  failed: { color: COLOR_RED_BRIGHT },
});
