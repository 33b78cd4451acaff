/*
 * Turns the records of a search answer into list items with a key, a label and the remaining
 * fields as `meta`. Each known kind is stamped with its `type`, by which later code can tell the
 * items apart. An answer of one kind can use the matching builder directly; one that mixes kinds
 * goes through `mixedItem`, which picks the builder and then widens the key.
 */
import type { SelectorItem } from '../ui/forms/selector';

type Author = { login?: string } | null;
type Network = { name?: string; color_theme?: { hexa?: string } | null };
type InSphere = { owner?: Author; sphere?: (Network & { external_id?: string }) | null };
type Dated = { created_at?: number; updated_at?: number };

type ArticleFields = Dated & {
  id: number;
  content?: string;
  creator?: Author;
  organization?: (Network & { id?: number }) | null;
};
type MessageFields = InSphere & { id: number; timestamp?: number };
type FileFields = InSphere & Dated & { id: number; ext?: string | null };

/** The records that the platform finds, by their kind. */
export type Found = {
  PERSON: {
    login: string;
    fullname?: string;
    firstname?: string;
    lastname?: string;
    external_id?: string;
    profile?: { avatar?: string } | null;
  };
  ARTICLE: ArticleFields & { title?: string };
  MESSAGE: MessageFields & { string_original?: string };
  COMMENT: Found['MESSAGE'] & { parent_id: number };
  BOXRESOURCE: FileFields & { name?: string };
};

/** One record of an answer that mixes kinds. */
export type ApiSearchAllResult = {
  /**
   * Looking the mapped type up by its own keys gives a union with one member per kind, so a switch
   * on `type` also narrows `entity`.
   */
  [Kind in keyof Found]: { type: Kind; entity?: Found[Kind] | null };
}[keyof Found];

export type PersonMeta = {
  type: 'PERSON';
  login: string;
  firstName?: string;
  lastName?: string;
  avatar?: string;
  externalId?: string;
};
export type ArticleMeta = ArticleFields & { type: 'ARTICLE' };
export type MessageMeta = MessageFields &
  ({ type: 'MESSAGE' } | { type: 'COMMENT'; parent_id: number });
export type BoxResourceMeta = FileFields & { type: 'BOXRESOURCE' };
export type SearchResultMeta = PersonMeta | ArticleMeta | MessageMeta | BoxResourceMeta;

/** Without `meta`, it is of a kind that the app doesn't know. */
export type SearchItem = { key: string; value: string; meta?: SearchResultMeta };

/**
 * An item without `meta` is no person either.
 */
export const isPerson = (meta: SelectorItem['meta']): meta is PersonMeta => meta?.type === 'PERSON';

/**
 * `||` lets an empty full name fall back to the login as well as a missing one. The login is the
 * key, so it has to be unique within a list.
 */
export function personItem(person: Found['PERSON']): SearchItem {
  const { login, fullname, firstname, lastname, profile, external_id } = person;
  return {
    key: login,
    value: fullname || login,
    meta: {
      type: 'PERSON',
      login,
      firstName: firstname,
      lastName: lastname,
      avatar: profile?.avatar,
      externalId: external_id,
    },
  };
}

/**
 * People are excluded because their meta has no `id` to make the key from.
 */
const item = (value: string | undefined, meta: Exclude<SearchResultMeta, PersonMeta>) => ({
  key: String(meta.id),
  value: value ?? '',
  meta,
});

/**
 * The title becomes the label and is left out of the meta.
 */
export const articleItem = ({ title, ...article }: Found['ARTICLE']): SearchItem =>
  item(title, { ...article, type: 'ARTICLE' });

/**
 * `type` comes after the spread on purpose: a file record can bring a `type` of its own, such as
 * 2, which would otherwise replace the kind.
 */
export const boxResourceItem = ({ name, ...file }: Found['BOXRESOURCE']): SearchItem =>
  item(name, { ...file, type: 'BOXRESOURCE' });

/**
 * Gives undefined for a missing entity and, at run time, for a kind that the switch doesn't list.
 */
function itemOfKind({ type, entity }: ApiSearchAllResult): SearchItem | undefined {
  if (!entity) return undefined;
  switch (type) {
    case 'PERSON':
      return personItem(entity);
    case 'ARTICLE':
      return articleItem(entity);
    case 'BOXRESOURCE':
      return boxResourceItem(entity);
    case 'MESSAGE':
      // Kept apart from the comment case so that the compiler can tie `type` to `parent_id`.
      return item(entity.string_original, { ...entity, type });
    case 'COMMENT':
      return item(entity.string_original, { ...entity, type });
  }
}

/** Ids repeat between kinds, so the key names both. An unknown kind goes by its rank. */
export function mixedItem(result: ApiSearchAllResult, rank: number): SearchItem {
  // The record is destructured at once, so null must be dropped before this call. Article 57 gets
  // the key 'ARTICLE-57'.
  const known = itemOfKind(result);
  return known
    ? { ...known, key: `${result.type}-${known.key}` }
    : { key: `unknown-${rank}`, value: 'Unknown item type' };
}
