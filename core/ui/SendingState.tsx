import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { useTranslationContext } from '../i18n/TranslationProvider';
import {
  STATUS_ERROR,
  STATUS_WAITING_NETWORK,
  STATUS_WAITING_SENDING,
  type TmpStatus,
} from '../tables/unsentWrites';
import { COLOR_GREY_DARK, COLOR_RED_BRIGHT, FONT_REGULAR } from '../theme/theme';
import { useSpokenLine } from './hooks/useSpokenLine';
import { KvText } from './KvText';

const TEXTS: Partial<Record<TmpStatus, string>> = {
  [STATUS_WAITING_NETWORK]: 'common-sending-waiting-network',
  [STATUS_WAITING_SENDING]: 'common-sending',
  [STATUS_ERROR]: 'common-sending-error',
};

type Props = {
  status?: TmpStatus;
  /** The post, comment or message: its row may be another one by then. */
  of: string;
  style?: StyleProp<TextStyle>;
};

/** The line under a post, comment or chat message that the platform doesn't have yet. */
export function SendingState({ status, of, style }: Props) {
  const { t } = useTranslationContext();
  const key = status && TEXTS[status];
  const text = key && t(key);
  const spoken = useSpokenLine(text, { of });
  if (!text) return null;
  return (
    <KvText {...spoken} style={[styles.line, status === STATUS_ERROR && styles.failed, style]}>
      {text}
    </KvText>
  );
}

const styles = StyleSheet.create({
  line: { fontFamily: FONT_REGULAR, fontSize: 12, lineHeight: 16, color: COLOR_GREY_DARK },
  failed: { color: COLOR_RED_BRIGHT },
});
