/*
 * Interprets the entries of a box: their kind, their title with extension, the file to preview,
 * and for links the place their address points to. Rows and uploads build on these answers.
 */
import type { BoxResourceEntity } from '../tables/box';

export const ResourceType = {
  BOX_DIR: 1,
  BOX_FILE: 2,
  BOX_DRAFT: 3,
  BOX_INTERNAL_LINK: 4,
  BOX_EXTERNAL_LINK: 5,
} as const;

/**
 * The type can come as a number or as a string; '4' and 4 both give 4.
 */
const typeOf = ({ type }: BoxResourceEntity) => Number.parseInt(String(type), 10);

export function kindOf(entry: BoxResourceEntity): 'folder' | 'link' | 'document' {
  switch (typeOf(entry)) {
    case ResourceType.BOX_DIR:
      return 'folder';
    case ResourceType.BOX_INTERNAL_LINK:
    case ResourceType.BOX_EXTERNAL_LINK:
      return 'link';
    // Drafts and types that are unknown or can't be parsed end up here too.
    default:
      return 'document';
  }
}

export const titleOf = ({ name, ext }: Pick<BoxResourceEntity, 'name' | 'ext'>) =>
  ext ? `${name}.${ext}` : name;

export const fileOf = (entry: BoxResourceEntity) => ({
  title: titleOf(entry),
  path: entry.url ?? '',
});

export type LinkTarget =
  | { kind: 'outside' | 'folder' | 'unknown' }
  | { kind: 'post'; externalId: string; truneId: number }
  | { kind: 'article'; articleId: number }
  | { kind: 'file'; code: string };

/** Where a link of the box leads. */
export function linkTargetOf(link: BoxResourceEntity): LinkTarget {
  if (typeOf(link) === ResourceType.BOX_EXTERNAL_LINK) return { kind: 'outside' };
  const url = link.url ?? '';
  // From '/sphere/abc1#trune-12' this takes 'abc1' and '12'. Without a match the empty array
  // leaves both undefined.
  const [, externalId, post] = /sphere\/([a-z\d]*)(?:#trune-|\/message\/)(\d+)/.exec(url) ?? [];
  if (externalId !== undefined) return { kind: 'post', externalId, truneId: Number(post) };
  const [, article] = /\/org\/article\/(\d+)$/.exec(url) ?? [];
  if (article) return { kind: 'article', articleId: Number(article) };
  // Tested after posts and articles; what passes is a box address, and `ext` then tells file from
  // folder.
  if (!/\/sphere\/box\/[a-zA-Z\d]+\/\d+/.test(url)) return { kind: 'unknown' };
  return link.ext
    ? { kind: 'file', code: url.slice(url.lastIndexOf('/') + 1) }
    : { kind: 'folder' };
}
