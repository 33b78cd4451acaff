/*
 * Checks how flat article records become a tree, how an article's ancestors are found, and how its
 * last edit is put together. The ancestors are read from a state that the articles reducer itself
 * has built, so that test covers reducer and selector together.
 */
import { type ArticleEntity, articles } from '../../tables/articles';
import { getLastEdit } from './page/lastEdit';
import { getParentsFromArticleSelector } from './selectors';
import { type ArticleTreeNode, buildArticlesTree } from './tree/buildArticlesTree';

/**
 * Organization 1 is the one that the ancestors' test asks for.
 */
const under = (id: number, parent_id: number | null, nb_of_children?: number): ArticleEntity => ({
  id,
  parent_id,
  nb_of_children,
  org_id: 1,
});

/**
 * Writes a tree as text: `1(3 2)` is node 1 over 3 and 2, `2()` has an empty list of children, and
 * a bare `2` has no list.
 */
const outline = (nodes: ArticleTreeNode[]): string =>
  nodes.map(({ id, children }) => (children ? `${id}(${outline(children)})` : id)).join(' ');

test.each([
  ['children in the order they came', [under(3, 1, 0), under(1, null), under(2, 1, 0)], '1(3 2)'],
  [
    'a count that is unknown or above 0 opens',
    [under(1, null), under(2, 1), under(3, 1, 4)],
    '1(2() 3())',
  ],
  ['a loaded child counts more than the count', [under(1, 0, 0), under(2, 1, 0)], '1(2)'],
  ['nothing below an unknown parent', [under(1, null, 0), under(2, 9), under(3, 2)], '1'],
  ['nothing of a loop', [under(2, 3), under(3, 2), under(4, 4)], ''],
])('the tree: %s', (_, list, expected) => {
  expect(outline(buildArticlesTree(list))).toBe(expected);
});

test.each([
  ['begin at the root', [under(1, null), under(2, 1), under(3, 2)], [1, 2]],
  ['end before an unknown one', [under(2, 1), under(3, 2)], [2]],
  ['end where they loop', [under(1, 2), under(2, 1), under(3, 2)], [1, 2]],
  ['never hold the article itself', [under(2, 3), under(3, 2)], [2]],
])("an article's ancestors %s", (_, payload, expected) => {
  // The reducer starts from `undefined`, so no case sees another's articles. The ancestors are
  // those of article 3: where 1 and 2 name each other, the way up is 3, 2, 1 and stops on meeting
  // 2 again, which gives [1, 2].
  const arrival = { type: 'FETCH_ARTICLE_CHILDREN_SUCCESS', payload, meta: { id: 0 } };
  const parents = getParentsFromArticleSelector({ articles: articles(undefined, arrival) }, 1, 3);
  expect(parents.map(({ id }) => id)).toEqual(expected);
});

test('the last edit takes from the creator what the editor lacks, and has no date without a creation', () => {
  const creator = { fullname: 'Léa', avatar: 'lea.png', login: 'lea' };
  const editor = { fullname: 'Sam', login: 'sam', profile: { avatar: '' } };
  expect(getLastEdit({ id: 1, creator, editor, lastupdate_timestamp: 1e9 })).toEqual({
    author: 'Sam',
    avatar: 'lea.png',
    login: 'sam',
    date: undefined,
  });
});
