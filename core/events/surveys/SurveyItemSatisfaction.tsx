/*
 * Draws the choices of a satisfaction question as a row of faces that act as radio buttons, then
 * the overall rate when votes may be seen. The face comes from a choice's label, but the rate
 * comes from its place in the list. Ticks are held by the parent, which receives them through
 * onTick.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import type { SurveyChoice } from '../../tables/questions';
import { COLOR_WHITE_DEFAULT, FONT_BOLD, SPACING_INNER_TRUNE, SPACING_XS } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { touchSlop } from '../../ui/buttons/touchArea';
import { type IconName, KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { ProgressBar } from '../../ui/ProgressBar';
import type { ChoicesProps } from './choices';
import { getSatisfactionRate, getShare, toPercent } from './results';

/** By a choice's label, from the least to the most satisfied. */
const FACES = new Map<string, IconName>([
  ['0', 'dislike'],
  ['1', 'unsatisfactory'],
  ['2', 'like'],
  ['3', 'highly_satisfactory'],
]);

/** A scale of four faces, and how satisfied everybody is. */
export function SurveyItemSatisfaction(props: ChoicesProps) {
  const { question, color, showVotes } = props;
  const { t } = useTranslationContext();
  // Has to stay below the hook above, since React needs the same hooks in the same order at each
  // render.
  if (!question.choices?.length) return null;
  // The mean place divided by 3. With two people, one on the second face and one on the fourth, it
  // is (1 * 0.5 + 3 * 0.5) / 3 = 0.67, shown as 67%. The choices must therefore arrive in order
  // from least to most satisfied.
  const rate = getSatisfactionRate(question);
  const title = t('survey-overall-satisfaction-rate');
  return (
    <>
      <View style={styles.scale}>
        {question.choices.map((choice) => (
          <SurveyItemSatisfactionChoice key={choice.id} choice={choice} {...props} />
        ))}
      </View>
      {showVotes && (
        <>
          <KvText>{title}</KvText>
          <ProgressBar value={rate} color={color} loadingText={title} />
          <KvText style={[styles.percentage, styles.rate]}>{toPercent(rate)}</KvText>
        </>
      )}
    </>
  );
}

/**
 * One face, with its share and the link to its repliers below.
 */
function SurveyItemSatisfactionChoice(props: ChoicesProps & { choice: SurveyChoice }) {
  const { choice, question, color, showRepliers } = props;
  const { t } = useTranslationContext();
  // Pressing a ticked face sends false, which unticks it and leaves the question without an answer
  // to send.
  const isTicked = props.ticked.includes(choice.id);
  const count = choice.total_repliers ?? 0;
  // A label outside the four known ones still works: it gets the check icon, and is read out as it
  // stands if no translation exists. The link consists of an icon and a bare number, hence the
  // spoken label with the full phrase.
  return (
    <View style={styles.choice}>
      <View style={props.isClosed && styles.closed}>
        <Touchable
          accessibilityRole="radio"
          aria-label={t(`survey-satisfaction-${choice.label}`, { defaultValue: choice.label })}
          aria-checked={isTicked}
          disabled={props.disabled}
          onPress={() => props.onTick(choice.id, !isTicked)}
          style={[styles.box, isTicked && { backgroundColor: color }]}
        >
          <KvIcon
            name={FACES.get(choice.label) ?? 'check'}
            size={30}
            color={isTicked ? COLOR_WHITE_DEFAULT : color}
          />
        </Touchable>
      </View>
      {props.showVotes && (
        <KvText style={styles.percentage}>{toPercent(getShare(choice, question))}</KvText>
      )}
      {props.showVotes && showRepliers && count > 0 && (
        <Touchable
          aria-label={t('survey-total-repliers-choice', { count })}
          hitSlop={touchSlop(32, 20)}
          onPress={() => showRepliers(choice.id)}
          style={styles.repliers}
        >
          <KvIcon name="group" size={20} color={color} />
          <KvText style={{ color }}>{count}</KvText>
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  scale: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    marginVertical: SPACING_INNER_TRUNE,
  },
  choice: { alignItems: 'center', gap: SPACING_XS },
  closed: { opacity: 0.5 },
  box: {
    width: 60,
    height: 60,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 4,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  percentage: { fontSize: 14, fontFamily: FONT_BOLD },
  rate: { textAlign: 'right' },
  repliers: { flexDirection: 'row', alignItems: 'center', gap: SPACING_XS },
});
