/*
 * Serves articles as records: the top levels of an organization's tree, a single article, its
 * children and the article of a menu widget. The rows lie in one flat list, which the search reads
 * as well, and the tree is found again through `parent` at each request. Requests for a single
 * article pass through findReadable before record shapes the answer.
 */
import { type Routes, refuse } from '../../call.ts';
import { DAY, findOrganization, findPerson, now, type Person, seeded } from '../../world.ts';
import { shortRecord } from '../profiles.ts';
import { type Article, articleSeed } from './articleSeed.ts';

const PER_PAGE = 25;

export const articles = seeded(() => ({ list: articleSeed() }));

/**
 * Direct children only, in the order of the seed.
 */
const childrenOf = (id: number) => articles.list.filter(({ parent }) => parent === id);

/**
 * Only a root gets a banner made from its id and counts as `home_internal`. `more` is spread last,
 * so article 303 shows the banner from its seed instead.
 */
function record({ id, org, parent, layout, title, content, author, age, more }: Article) {
  const writer = shortRecord(findPerson(author));
  return {
    id,
    parent_id: parent ?? null,
    org_id: org,
    organization: { id: org },
    title,
    content,
    column: '',
    banner: parent ? '' : `/pictures/places/article-${id}.png`,
    logo: '',
    thumbnail: '',
    color: '',
    layout,
    home_internal: !parent,
    nb_of_children: childrenOf(id).length,
    creation_timestamp: now() - age * DAY,
    lastupdate_timestamp: 0,
    creator: writer,
    editor: { ...writer, profile: { avatar: writer.avatar } },
    cloudfiles: [],
    stamps: [],
    ...more,
  };
}

/** An organization's root article and so many levels below it, level by level. */
function topOf(org: number, depth: number): Article[] {
  const levels = [articles.list.filter((article) => article.org === org && !article.parent)];
  // A depth of 1 gives two levels, the root and its children. A missing depth arrives as NaN, the
  // comparison fails at once and only the root is left.
  while (levels.length <= depth)
    levels.push((levels.at(-1) ?? []).flatMap(({ id }) => childrenOf(id)));
  return levels.flat();
}

/**
 * An unknown id is refused before permission is looked at. A restricted article opens only for
 * managers of the organization that owns it.
 */
function findReadable(id: unknown, me: Person) {
  const article =
    articles.list.find((each) => each.id === Number(id)) ?? refuse('object-article-not-found');
  const isManager = findOrganization(article.org).managers.includes(me.login);
  return article.isRestricted && !isManager ? refuse('error-no-permission') : article;
}

export const articleRoutes: Routes = {
  /** A page of the tree's top when `page` asks for one, else the list for the home. */
  'GET /organizations/:id/articles': ({ params, query }) => {
    const org = Number(params.id);
    if (!query.page) return { articles: topOf(org, 1).slice(0, PER_PAGE).map(record) };
    const top = topOf(org, Number(query.depth));
    // Pages count from 1, so page 2 starts at row 25. The total is taken before the cut.
    const start = (Number(query.page) - 1) * PER_PAGE;
    return {
      data: top.slice(start, start + PER_PAGE).map(record),
      pagination: { total: top.length },
    };
  },

  'GET /articles/:id': ({ me, params }) => record(findReadable(params.id, me)),

  'GET /articles/:id/children': ({ me, params }) =>
    childrenOf(findReadable(params.id, me).id).map(record),

  'GET /widget/get_menu_article': ({ me, query }) => record(findReadable(query.art_id, me)),
};
