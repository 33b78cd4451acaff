import type { NoticeEntity } from '../session/notices';
import { enterBehindCharter } from './enterBehindCharter';

const charter = (id: number, entity_id: string, entity_type: string): NoticeEntity => ({
  id,
  type: 'charter',
  entity_id,
  entity_type,
});

/** Goes to a sphere of organization 5, accepting every charter on the way; says what was passed. */
function walk(data: NoticeEntity[]) {
  const passed: unknown[] = [];
  const getState = () => ({ notices: { data, isLoading: false } });
  const navigation = {
    getState: () => undefined,
    navigate: (
      _: string,
      { params }: { params: { charteId: number; afterAccept: () => void } },
    ) => {
      passed.push(params.charteId);
      params.afterAccept();
    },
  };
  const enter = () => passed.push('in');
  enterBehindCharter(getState, navigation, 5, () =>
    enterBehindCharter(getState, navigation, '5f3a', enter),
  );
  return passed;
}

test.each<[string, NoticeEntity[], unknown[]]>([
  ['nothing to accept', [], ['in']],
  [
    "the organization's charter, then the sphere's",
    [charter(1, '5f3a', 'sphere'), charter(2, '5', 'organization')],
    [2, 1, 'in'],
  ],
  ["a sphere's id begins like the organization's", [charter(1, '5f3a', 'sphere')], [1, 'in']],
  ["a sphere's id is the organization's", [charter(1, '5', 'sphere')], ['in']],
  [
    'the first of two',
    [charter(3, '5', 'organization'), charter(4, '5', 'organization')],
    [3, 'in'],
  ],
  ['a notice of another kind', [{ ...charter(1, '5', 'organization'), type: 'news' }], ['in']],
])('%s', (_, notices, expected) => {
  expect(walk(notices)).toEqual(expected);
});
