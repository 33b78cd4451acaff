import { targetOf } from './useFirebaseMessagingListener';

const spheres = { allIds: ['abc'] } as Parameters<typeof targetOf>[1]['spheres'];
const about = { externalId: 'abc' };

test.each([
  [{ ...about, category: 'newcomment', parentId: '7' }, 'Thread', 7],
  [{ ...about, category: 'newmessage', truneId: '8' }, 'Thread', 8],
  [{ ...about, category: 'newcomment' }, 'SphereBottomTab', undefined],
  [{ ...about, category: 'newmessage', truneId: 'x' }, 'SphereBottomTab', undefined],
  [{ category: 'newmessage', truneId: '8', externalId: 'left' }, undefined, undefined],
])('a tapped message with %j leads to %s', (data, screen, truneId) => {
  const target = targetOf({ id: '1', data }, { spheres });
  expect(target?.screen).toBe(screen);
  expect((target?.params as { truneId?: number } | undefined)?.truneId).toBe(truneId);
});
