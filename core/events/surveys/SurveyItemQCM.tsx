/*
 * Draws a checkbox for each choice and, when votes may be seen, a bar with the choice's share, its
 * percentage and a link to the people who took it. It keeps no state: ticks come in through the
 * props and go back through onTick.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import type { SurveyChoice } from '../../tables/questions';
import { FONT_BOLD, SPACING_S, SPACING_XS, SPACING_XXS } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { touchSlop } from '../../ui/buttons/touchArea';
import { Checkbox } from '../../ui/forms/Checkbox';
import { KvText } from '../../ui/KvText';
import { ProgressBar } from '../../ui/ProgressBar';
import type { ChoicesProps } from './choices';
import { getShare, toPercent } from './results';

/** The choices of a question, one under the other. */
export function SurveyItemQCM(props: ChoicesProps) {
  // Without choices this yields undefined, and nothing is drawn.
  return props.question.choices?.map((choice) => (
    <SurveyItemQCMChoice key={choice.id} choice={choice} {...props} />
  ));
}

function SurveyItemQCMChoice(props: ChoicesProps & { choice: SurveyChoice }) {
  const { choice, question, color, showRepliers } = props;
  const { t } = useTranslationContext();
  // Measured against the people who answered the question: 3 out of 12 gives 0.25, shown as 25%.
  // Where several ticks are allowed, the shares can add up to more than 100%.
  const share = getShare(choice, question);
  // A missing count is taken as 0, which drops the link to the repliers.
  const count = choice.total_repliers ?? 0;
  // The fading of a closed survey wraps the checkbox alone, so its results stay fully legible.
  return (
    <View>
      <View style={props.isClosed && styles.closed}>
        <Checkbox
          label={choice.label}
          value={props.ticked.includes(choice.id)}
          round={props.isOneChoice}
          disabled={props.disabled}
          color={color}
          borderWidth={1}
          onPress={(isTicked) => props.onTick(choice.id, isTicked)}
        />
      </View>
      {props.showVotes && (
        <>
          <ProgressBar value={share} color={color} loadingText={choice.label} />
          <View style={styles.counts}>
            {showRepliers && count > 0 && (
              <Touchable
                hitSlop={touchSlop(Number.POSITIVE_INFINITY, 16)}
                onPress={() => showRepliers(choice.id)}
                style={styles.repliers}
              >
                <KvText style={[styles.count, { color }]}>
                  {t('survey-total-repliers-choice', { count })}
                </KvText>
              </Touchable>
            )}
            <KvText style={[styles.count, styles.percentage]}>{toPercent(share)}</KvText>
          </View>
        </>
      )}
    </View>
  );
}

/**
 * The automatic margin holds the percentage at the right edge even when no link stands before it.
 * The line height of 16 is also the height passed to touchSlop.
 */
const styles = StyleSheet.create({
  closed: { opacity: 0.5 },
  counts: {
    flexDirection: 'row',
    gap: SPACING_S,
    marginTop: SPACING_XXS,
    marginBottom: SPACING_XS,
  },
  repliers: { flexShrink: 1 },
  count: { fontSize: 13, lineHeight: 16 },
  percentage: { marginLeft: 'auto', fontFamily: FONT_BOLD },
});
