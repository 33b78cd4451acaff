import type { ReactionSummary, ReactionType } from '../../tables/reactions';

const KINDS: ReactionType[] = ['LIKE', 'DISLIKE'];

export const getAllowedReactions = (excluded: ReactionType[] = []) =>
  KINDS.filter((kind) => !excluded.includes(kind));

/** The kinds that somebody has given, in the platform's order. */
export const givenKinds = (details: Partial<ReactionSummary['details']> = {}) =>
  (Object.keys(details) as ReactionType[]).filter((kind) => (details[kind] ?? 0) > 0);
