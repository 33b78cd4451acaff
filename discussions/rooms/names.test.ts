import {
  buildRoomName,
  buildRoomNick,
  formatRoomName,
  generateOneToOneRoomId,
  isOneToOneRoomId,
} from './names';

const bob = { me: { login: 'broy', firstName: 'Bob', lastName: 'Roy' }, roomNameSeparator: ', ' };

test.each([
  [{ firstName: 'Ann', lastName: 'Lee' }, 'Ann Lee'],
  [{ lastName: 'Lee' }, 'Lee'],
  [{ firstName: '' }, 'alee'],
])('%j goes by "%s"', (names, nick) => {
  expect(buildRoomNick({ login: 'alee', ...names })).toBe(nick);
});

test('a room is named after two whole names, or at most sixteen first names', () => {
  const ann = { login: 'alee', firstName: 'Ann', lastName: 'Lee' };
  expect(buildRoomName(bob, [ann])).toBe('Ann Lee, Bob Roy');
  const others = Array.from({ length: 16 }, () => ({ login: 'x' }));
  expect(buildRoomName(bob, [ann, ...others])).toBe(`Ann, ${'x, '.repeat(14)}Bob`);
});

test.each([
  ['Ann Lee, Bob Roy (private, 3)', 'Ann Lee'],
  ['Bob, Ann, Bob', 'Ann, Bob'],
  ['Ann, broy', 'Ann'],
  ['Bob', ''],
  ['Bob, Ann ⊹ (private, 12)', 'Bob, Ann'],
  ['Team (public, 3)', 'Team (public, 3)'],
])('Bob is shown "%s" as "%s"', (name, shown) => {
  expect(formatRoomName(bob, name)).toBe(shown);
});

test('two people have one room, which is not taken for a group', () => {
  const id = generateOneToOneRoomId('bob', 'Ann');
  expect(id).toMatch(/^([0-4][0-9a-z]){18}$/);
  expect(generateOneToOneRoomId('Ann', 'bob')).toBe(id);
  expect([id, crypto.randomUUID()].map(isOneToOneRoomId)).toEqual([true, false]);
});
