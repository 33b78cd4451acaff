import type { SurveyChoice, SurveyQuestion } from '../../tables/questions';
import type { Survey } from '../../tables/trunes';

/** Whether a question shows its results, or only that the user's vote has been counted. */
export function getResultsView(survey: Survey, isAnswered: boolean, isAdmin: boolean) {
  const { show_instant_res: atOnce, show_res_before: before } = survey.settings ?? {};
  const isShown =
    survey.status === 'CLOSE' ||
    (atOnce && isAnswered) ||
    before === 'ON' ||
    (before === 'MASTER' && isAdmin);
  if (isShown) return 'shown';
  return isAnswered && atOnce === false && before === 'OFF' ? 'withheld' : 'hidden';
}

/** From 0 to 1. */
export const getShare = (choice: SurveyChoice, { total_repliers: total }: SurveyQuestion) =>
  total ? (choice.total_repliers ?? 0) / total : 0;

/** From 0, when everybody took the first of the four choices, to 1 for the last. */
export const getSatisfactionRate = (question: SurveyQuestion) =>
  (question.choices ?? []).reduce(
    (sum, choice, place) => sum + place * getShare(choice, question),
    0,
  ) / 3;

export const toPercent = (share: number) => `${Math.round(share * 100)}%`;
