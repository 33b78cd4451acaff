/*
 * Draws a select question whose choices open in a route of their own, which gets onChange as its
 * action. With the missing-community layout, a checkbox below lets users say that theirs is not
 * listed, and ticking it shows a text in reply. The answer is held by the parent form and the tick
 * by this component, so both handlers clear the answer to keep the two from contradicting each
 * other.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { Checkbox } from '../../ui/forms/Checkbox';
import { SelectForm } from '../../ui/forms/SelectForm';
import { type SelectorItem, SelectorType } from '../../ui/forms/selector';
import { KvText } from '../../ui/KvText';
import { type Opener, openRoute } from '../../ui/routes/openRoute';
import { formTexts } from '../../ui/styles/formTexts';
import { MISSING_COMMUNITY_LAYOUT } from './customForm';
import { QuestionBox } from './QuestionBox';
import { type QuestionProps, toItems } from './questionProps';

export function OrgSelectForm({
  label,
  description,
  required,
  choices,
  layout,
  color,
  error,
  value,
  onChange,
}: QuestionProps<SelectorItem[]>) {
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  const navigation = useNavigation<Opener>();
  const [isMissing, setIsMissing] = useState(false);
  const mayBeMissing = layout === MISSING_COMMUNITY_LAYOUT;

  const choose = () => {
    // Opening the list already withdraws the earlier answer and the tick, so the question stays
    // unanswered until onChange brings a new choice. With other layouts the earlier answer stands
    // meanwhile.
    if (mayBeMissing) {
      onChange(undefined);
      setIsMissing(false);
    }
    openRoute(navigation, 'SelectorList', {
      type: SelectorType.SELECT,
      initialValues: toItems(choices),
      action: onChange,
      title: label,
    });
  };
  const toggleMissing = () => {
    // The answer is cleared on ticking and on unticking. The tick itself never reaches the form,
    // which only sees undefined, and buildAnswers leaves such a question out.
    onChange(undefined);
    setIsMissing(!isMissing);
  };

  return (
    <QuestionBox error={error} style={mayBeMissing && !isMissing && styles.aboveBox}>
      <SelectForm
        label={label}
        description={description}
        required={required}
        value={value?.[0]?.value}
        onPress={choose}
      />
      {mayBeMissing && (
        <View style={styles.missing}>
          <Checkbox
            value={isMissing}
            label={t('orgform-select-missing')}
            onPress={toggleMissing}
            borderWidth={1}
            color={color}
          />
          {isMissing && (
            <KvText style={formTexts.title}>
              {t('orgform-select-missing-response', { app: config.env.APP_NAME })}
            </KvText>
          )}
        </View>
      )}
    </QuestionBox>
  );
}

const styles = StyleSheet.create({ aboveBox: { paddingBottom: 5 }, missing: { marginTop: 15 } });
