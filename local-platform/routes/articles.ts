/*
 * Serves the articles of organizations as a tree held in one flat list, where `parent` carries the
 * links. The routes pick articles by organization, id or parent, and `record` turns each into the
 * shape that is sent, adding its author and child count.
 */
import { type Routes, refuse } from '../call.ts';
import { DAY, findPerson, now, seeded } from '../world.ts';
import { shortRecord } from './profiles.ts';

const DEFAULT = 1;
const FAQ = 2;
const FAQ_CATEGORY = 3;
const FAQ_QUESTION = 4;
const PER_PAGE = 25;

type Article = {
  id: number;
  org: number;
  parent?: number;
  layout: number;
  title: string;
  content: string;
  author: string;
  /** In days. */
  age: number;
};

/**
 * Unless `more` says otherwise, the age comes from the id: article 302 is 302 % 50 = 2 days old.
 */
const article = (
  id: number,
  org: number,
  title: string,
  content: string,
  more: Partial<Article> = {},
): Article => ({ id, org, title, content, layout: DEFAULT, author: 'lea', age: id % 50, ...more });

/** An organization's articles hang under its first one. */
export const articles = seeded(() => ({
  list: [
    article(301, 1, 'Le réseau Nivora', 'Tout ce qu’il faut savoir pour bien arriver.'),
    article(
      302,
      1,
      'Préparer son départ',
      '## Trois mois avant\n\n- Passeports et visas\n- Préavis du logement\n\n## Une semaine avant\n\n- Relever les compteurs\n- Dire au revoir',
      { parent: 301 },
    ),
    article(303, 1, 'Questions fréquentes', 'Les réponses que nous donnons le plus souvent.', {
      parent: 301,
      layout: FAQ,
    }),
    article(304, 1, 'Arriver', '', { parent: 303, layout: FAQ_CATEGORY }),
    article(
      305,
      1,
      'Qui vient me chercher à l’aéroport ?',
      'Un membre de votre communauté, si vous le demandez une semaine avant.',
      { parent: 304, layout: FAQ_QUESTION },
    ),
    article(306, 2, 'Find us', 'Old harbour, gate 3. The bell works if you hit it.', {
      author: 'sam',
    }),
  ],
}));

/**
 * An unknown id yields an empty list here, so asking for its children is not refused, unlike
 * asking for the article itself.
 */
const childrenOf = (id: number) => articles.list.filter(({ parent }) => parent === id);

function record({ id, org, parent, layout, title, content, author, age }: Article) {
  const writer = shortRecord(findPerson(author));
  // A missing `parent` marks a root: it gets a null `parent_id`, a banner and `home_internal`.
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
  };
}

export const articleRoutes: Routes = {
  /** A page of the tree's top when `page` asks for one, else the list for the home. */
  'GET /organizations/:id/articles': ({ params, query }) => {
    const all = articles.list.filter(({ org }) => org === Number(params.id));
    // The root is whichever article comes first for the organization, so the order of the list
    // matters.
    const [root] = all;
    // The root and its direct children share the top level. For organization 1 that is 301, 302
    // and 303, while 304 and 305 lie deeper and are left out. An organization without articles has
    // no root and gives an empty list.
    const top = all.filter(({ parent }) => !parent || parent === root?.id);
    if (!query.page) return { articles: top.map(record) };
    // Pages count from 1: page 2 starts at index 25. The total covers the whole top level and not
    // just the page.
    const start = (Number(query.page) - 1) * PER_PAGE;
    return {
      data: top.slice(start, start + PER_PAGE).map(record),
      pagination: { total: top.length },
    };
  },

  'GET /articles/:id': ({ params }) =>
    record(
      articles.list.find(({ id }) => id === Number(params.id)) ??
        refuse('object-article-not-found'),
    ),

  'GET /articles/:id/children': ({ params }) => childrenOf(Number(params.id)).map(record),
};
