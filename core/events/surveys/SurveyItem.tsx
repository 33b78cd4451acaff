/*
 * Draws one page of a survey: the question, the control for its type, the results if they may be
 * seen, and a footer to send the answer or turn the page. What the user ticks or types goes to the
 * unsent answers, outside this component, and comes back through useUnsentAnswer. Sending
 * dispatches that draft. Once the question is answered or the survey is closed, the page shows the
 * stored answer instead and takes no more input.
 */
import { useNavigation } from '@react-navigation/native';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import type { SurveyQuestion } from '../../tables/questions';
import type { Survey } from '../../tables/trunes';
import {
  COLOR_BLACK_LIGHT,
  COLOR_WHITE_DEFAULT,
  SPACING_L,
  SPACING_M,
  SPACING_S,
  SPACING_XS,
} from '../../theme/theme';
import { Button } from '../../ui/buttons/Button';
import { controlLabel } from '../../ui/buttons/controlLabel';
import { Touchable } from '../../ui/buttons/Touchable';
import { touchSlop } from '../../ui/buttons/touchArea';
import { type IconName, KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { openRoute } from '../../ui/routes/openRoute';
import { content } from '../../ui/styles/eventCard';
import { textStyles } from '../../ui/styles/textStyles';
import { BlockContent } from '../blocks/BlockContent';
import type { ChoicesProps } from './choices';
import { answerQuestion } from './requests';
import { getResultsView } from './results';
import { SurveyItemQCM } from './SurveyItemQCM';
import { SurveyItemSatisfaction } from './SurveyItemSatisfaction';
import { MAX_ANSWER_LENGTH, SurveyItemText } from './SurveyItemText';
import { setUnsentAnswer, useUnsentAnswer } from './unsentAnswers';

type Props = {
  survey: Survey;
  question: SurveyQuestion;
  isAdmin: boolean;
  color: string;
  /**
   * Counted from 0, as turnTo expects it; the page indicator adds 1 for display.
   */
  index: number;
  totalQuestions: number;
  turnTo: (index: number) => void;
};

/** One question of a survey, with its answer and its results. */
export function SurveyItem({
  survey,
  question,
  isAdmin,
  color,
  index,
  totalQuestions,
  turnTo,
}: Props) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  // One flag for all questions, so a request for one of them shows as busy on the buttons of the
  // others too.
  const isUpdating = useAppSelector(({ questions }) => questions.isUpdating);
  const unsent = useUnsentAnswer(question.id);
  const isAnswered = question.my_status === 'ANSWERED';
  const isClosed = survey.status === 'CLOSE';
  const disabled = isAnswered || isClosed;
  // A satisfaction question takes one choice whatever its settings say.
  const isOneChoice =
    question.type === 'SATISFACTION' || !!question.settings?.includes('ONE_CHOICE');
  const results = getResultsView(survey, isAnswered, isAdmin);
  // A locked question reads the answer kept with the question, with empty defaults if there is
  // none. A draft left over when the survey closes is therefore no longer displayed.
  const { choices: ticked, text } = disabled
    ? { choices: question.my_answer?.choices ?? [], text: question.my_answer?.text?.[0] ?? '' }
    : unsent;
  // For a text, exactly MAX_ANSWER_LENGTH characters still pass and one more blocks the button.
  // The other types need at least one tick.
  const canSend =
    question.type === 'TEXT' ? text !== '' && text.length <= MAX_ANSWER_LENGTH : ticked.length > 0;
  // One button serves two purposes: sending before the answer, turning the page after it. With
  // three questions, an answered one at index 2 has no button, since 2 < 2 is false and no page
  // follows.
  const hasButton = !isClosed && (!isAnswered || index < totalQuestions - 1);

  const choices: ChoicesProps = {
    question,
    ticked,
    color,
    isOneChoice,
    isClosed,
    disabled,
    showVotes: results === 'shown',
    // The new list is built from what is ticked now. With 4 and 7 ticked, unticking 7 leaves [4]
    // and ticking 9 gives [4, 7, 9]; with one choice allowed, ticking 9 gives [9]. Filtering the
    // id out first keeps it from being listed twice. Spreading unsent preserves the other half of
    // the draft, the text.
    onTick: (id, isTicked) => {
      const others = isOneChoice ? [] : ticked.filter((other) => other !== id);
      setUnsentAnswer(question.id, { ...unsent, choices: isTicked ? [...others, id] : others });
    },
    showRepliers: survey.settings?.anonymous
      ? undefined
      : (choiceId) =>
          openRoute(navigation, 'RepliersModal', {
            messageId: survey.id,
            questionId: question.id,
            choiceId,
          }),
  };
  // Must follow the same test as onPress below, or the button would announce one action and do the
  // other.
  const label = t(isAnswered ? 'survey-next-question' : 'survey-validate');
  // Withheld results take the place of the choices, whereas hidden ones leave the choices visible
  // without their votes. During a request the label takes the button's own colour, which hides it
  // behind the spinner but keeps the button's width; the aria-label still names the action. The
  // footer also appears without a button when there are pages to turn.
  return (
    <BlockContent title={question.question}>
      {results === 'shown' && (
        <KvText style={content.note}>
          {t('survey-total-repliers', { count: question.total_repliers ?? 0 })}
        </KvText>
      )}
      {results === 'withheld' ? (
        <KvText style={styles.withheld}>{t('survey-show-votes-on-close')}</KvText>
      ) : question.type === 'QCM' ? (
        <View>
          <SurveyItemQCM {...choices} />
        </View>
      ) : question.type === 'SATISFACTION' ? (
        <SurveyItemSatisfaction {...choices} />
      ) : (
        question.type === 'TEXT' && (
          <SurveyItemText
            text={text}
            label={question.question}
            disabled={disabled}
            onChange={(typed) => setUnsentAnswer(question.id, { ...unsent, text: typed })}
          />
        )
      )}
      {(hasButton || totalQuestions > 1) && (
        <View style={styles.footer}>
          {hasButton && (
            <Button
              aria-label={label}
              aria-busy={isUpdating}
              disabled={!isAnswered && !canSend}
              onPress={() =>
                isAnswered
                  ? turnTo(index + 1)
                  : dispatch(answerQuestion(survey.id, question.id, unsent))
              }
              style={[styles.button, { backgroundColor: color }]}
            >
              <KvText
                style={[textStyles.center, { color: isUpdating ? color : COLOR_WHITE_DEFAULT }]}
              >
                {label}
              </KvText>
              {isUpdating && (
                <ActivityIndicator color={COLOR_WHITE_DEFAULT} style={StyleSheet.absoluteFill} />
              )}
            </Button>
          )}
          {totalQuestions > 1 && (
            <PageIndicator index={index} total={totalQuestions} color={color} turnTo={turnTo} />
          )}
        </View>
      )}
    </BlockContent>
  );
}

type IndicatorProps = { index: number; total: number; color: string; turnTo: Props['turnTo'] };

/**
 * Shows the position among the pages, with an arrow to either side where there is a page to go to.
 */
function PageIndicator({ index, total, color, turnTo }: IndicatorProps) {
  const { t } = useTranslationContext();
  // The outer view keeps its width when the arrow is left out, so the numbers do not shift on the
  // first and last page. The range check also means that turnTo gets an existing index from here.
  const arrow = (to: number, icon: IconName) => (
    <View style={styles.arrow}>
      {to >= 0 && to < total && (
        <Touchable
          aria-label={controlLabel(t, icon)}
          hitSlop={touchSlop(ARROW, 44)}
          onPress={() => turnTo(to)}
          style={styles.arrow}
        >
          <KvIcon name={icon} size={15} color={color} />
        </Touchable>
      )}
    </View>
  );
  return (
    <View style={styles.indicator}>
      {arrow(index - 1, 'chevron-left')}
      <KvText>{`${index + 1}/${total}`}</KvText>
      {arrow(index + 1, 'chevron-right')}
    </View>
  );
}

/**
 * Shared by the arrow's style and its touch slop, which has to be given the size that is really
 * drawn. The 44 next to it in both places is the height and must match as well.
 */
const ARROW = 32;

const styles = StyleSheet.create({
  withheld: {
    padding: SPACING_M,
    borderRadius: SPACING_S,
    overflow: 'hidden',
    lineHeight: 20,
    textAlign: 'center',
    color: COLOR_BLACK_LIGHT,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  footer: { flexDirection: 'row', alignItems: 'center', marginTop: SPACING_XS },
  button: { flexShrink: 1, paddingHorizontal: SPACING_L },
  indicator: {
    flexDirection: 'row',
    alignItems: 'center',
    marginLeft: 'auto',
    marginRight: -SPACING_XS,
  },
  arrow: { width: ARROW, height: 44, alignItems: 'center', justifyContent: 'center' },
});
