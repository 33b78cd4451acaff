import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import {
  COLOR_BLACK_DEFAULT,
  COLOR_GREY_DARK,
  COLOR_GREY_NIGHT,
  COLOR_WHITE_DEFAULT,
  DEFAULT_FONT,
  FONT_REGULAR,
  SPACING_S,
  SPACING_XS,
} from '../../theme/theme';
import { Touchable } from '../buttons/Touchable';
import { KvIcon } from '../KvIcon';
import { KvText } from '../KvText';
import { QuestionLabel, type QuestionLabelProps } from './QuestionLabel';

type Props = QuestionLabelProps & { value?: string | number; onPress: () => void };

/** A field whose value is chosen on a screen of its own. */
export function SelectForm({ value, onPress, ...question }: Props) {
  const { t } = useTranslationContext();
  const text = value ? String(value) : t('monoselect-placeholder');
  return (
    <View>
      <QuestionLabel {...question} />
      <Touchable
        aria-label={question.label ? `${question.label}: ${text}` : text}
        onPress={onPress}
        style={styles.field}
      >
        <KvText numberOfLines={1} style={[styles.text, value ? styles.value : styles.placeholder]}>
          {text}
        </KvText>
        <KvIcon name="chevron-left" size={15} color={COLOR_GREY_DARK} style={styles.chevron} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 44,
    paddingVertical: SPACING_XS,
    paddingHorizontal: SPACING_S,
    borderWidth: 1,
    borderColor: COLOR_GREY_NIGHT,
    borderRadius: 6,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  text: { flex: 1 },
  value: { color: COLOR_BLACK_DEFAULT, fontFamily: DEFAULT_FONT },
  placeholder: { color: COLOR_GREY_NIGHT, fontFamily: FONT_REGULAR },
  chevron: { transform: [{ rotate: '180deg' }] },
});
