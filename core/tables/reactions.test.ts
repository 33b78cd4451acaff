import { recordError } from '../device/crashReports';
import {
  initialReactions,
  type ReactionSummary,
  reactions,
  rollbackUpdate,
  updateReaction,
} from './reactions';

jest.mock('../device/crashReports');

type Mine = ReactionSummary['mine'];

const summary = (LIKE: number, DISLIKE: number, mine: Mine, oldReaction?: Mine) => ({
  details: { LIKE, DISLIKE },
  total: LIKE + DISLIKE,
  mine,
  oldReaction,
});

test.each<[ReactionSummary, Mine, ReactionSummary]>([
  [summary(0, 0, ''), 'DISLIKE', summary(0, 1, 'DISLIKE', '')],
  [summary(3, 0, 'LIKE'), 'DISLIKE', summary(2, 1, 'DISLIKE', 'LIKE')],
  [summary(1, 0, 'LIKE'), '', summary(0, 0, '', 'LIKE')],
])('%j changed to "%s" shows at once, and is undone by a refusal', (before, reaction, expected) => {
  const change = { reaction, oldReaction: before.mine };
  const changed = updateReaction(before, change);
  expect(changed).toEqual(expected);
  expect(rollbackUpdate(changed, change)).toEqual({ ...before, oldReaction: '' });
});

test('a refused reaction leaves the next one alone', () => {
  const first = { reaction: 'LIKE', oldReaction: '' } as const;
  const second = { reaction: 'DISLIKE', oldReaction: 'LIKE' } as const;
  const shown = updateReaction(updateReaction(summary(0, 0, ''), first), second);
  expect(rollbackUpdate(shown, first)).toEqual(summary(0, 1, 'DISLIKE', 'LIKE'));
});

test('an unknown reaction is reported', () => {
  updateReaction(summary(0, 0, ''), { reaction: 'LOVE' as 'LIKE', oldReaction: '' });
  expect(recordError).toHaveBeenCalledTimes(1);
});

test('the list of who reacted holds a person once per reaction', () => {
  const entry = { type: 'LIKE', timestamp: 1, person: { login: 'ann' } };
  const page = (type: string, total: number) => ({
    type: 'ADD_REACTIONS',
    payload: {
      reactions: { details: [entry, { ...entry, type: 'DISLIKE' }] },
      pagination: { total },
    },
    meta: { type },
  });
  const first = reactions(initialReactions, page('ALL', 3));
  expect(first).toMatchObject({ loaded: ['ALL'], loadMore: ['ALL'] });
  const second = reactions(first, page('ALL', 2));
  expect(second.data).toHaveLength(2);
  expect(second).toMatchObject({ loaded: ['ALL'], loadMore: [] });
});
