import type { EventAnswersSummary } from '../../tables/events';

export type AnswerCounts = { accept: number; decline: number };

/** As the feed counts. */
export const countPeople = ({ details }: EventAnswersSummary = {}): AnswerCounts => ({
  accept: details?.ACCEPT ?? 0,
  decline: details?.DECLINE ?? 0,
});

/** As the calendar counts. */
export const countPlaces = (answers: EventAnswersSummary = {}): AnswerCounts => ({
  accept: answers.accept ?? 0,
  decline: answers.decline ?? 0,
});

/** The kinds of answer that somebody has given. */
export const getGivenAnswers = (counts: AnswerCounts) =>
  (['accept', 'decline'] as const)
    .map((key) => ({ key, count: counts[key] }))
    .filter(({ count }) => count > 0);
