import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_GREY_NIGHT, COLOR_WHITE_DEFAULT, SPACING_S, SPACING_XS } from '../../theme/theme';
import { QuestionLabel, type QuestionLabelProps } from './QuestionLabel';
import { SelectField } from './SelectField';

type Props = QuestionLabelProps & { value?: string | number; onPress: () => void };

/** A question whose answer is chosen on a screen of its own. */
export function SelectForm({ value, onPress, ...question }: Props) {
  const { t } = useTranslationContext();
  return (
    <View>
      <QuestionLabel {...question} />
      <SelectField
        label={question.label}
        placeholder={t('monoselect-placeholder')}
        chosen={value ? String(value) : undefined}
        onPress={onPress}
        style={styles.field}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  field: {
    minHeight: 44,
    paddingVertical: SPACING_XS,
    paddingHorizontal: SPACING_S,
    borderColor: COLOR_GREY_NIGHT,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
});
