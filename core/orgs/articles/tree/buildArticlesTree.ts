import type { ArticleEntity } from '../../../tables/articles';
import { getLayoutIcon } from '../layouts';

export type ArticleTreeNode = {
  id: number;
  title: string;
  color?: string;
  logo?: string;
  icon: string;
  openAtStartup: boolean;
  /** Empty while they aren't loaded; a leaf has none. */
  children?: ArticleTreeNode[];
};

const identifieChildrenAvailability = (count?: number) => ((count ?? 1) > 0 ? [] : undefined);

/** The roots, with all below them. An article whose parent isn't among these is left out. */
export function buildArticlesTree(articles: ArticleEntity[]): ArticleTreeNode[] {
  const nodes = new Map<number, ArticleTreeNode>();
  for (const { id, parent_id, title = '', color, logo, layout, nb_of_children } of articles) {
    const children = identifieChildrenAvailability(nb_of_children);
    const icon = getLayoutIcon(layout);
    nodes.set(id, { id, title, color, logo, icon, openAtStartup: !parent_id, children });
  }
  const roots: ArticleTreeNode[] = [];
  for (const { id, parent_id } of articles) {
    const node = nodes.get(id) as ArticleTreeNode;
    const parent = parent_id ? nodes.get(parent_id) : undefined;
    if (!parent_id) roots.push(node);
    if (!parent) continue;
    parent.children ??= [];
    parent.children.push(node);
  }
  return roots;
}
