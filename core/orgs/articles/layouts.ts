import type { ArticleEntity } from '../../tables/articles';

export const Portal = { INTERNAL: 1, EXTERNAL: 2 } as const;
export const Status = { DRAFT: 1, PUBLISHED: 2 } as const;

export const Layout = { DEFAULT: 1, FAQ: 2, FAQ_CATEGORY: 3, FAQ_QUESTION: 4 } as const;

const LAYOUT_ICONS: Partial<Record<number, string>> = {
  [Layout.FAQ]: 'forum-sphere',
  [Layout.FAQ_CATEGORY]: 'md-bulleted-list',
  [Layout.FAQ_QUESTION]: 'question-circle',
};

export const getLayoutIcon = (layout: number = Layout.DEFAULT) => LAYOUT_ICONS[layout] ?? 'article';

export const filterArticlesByLayout = (articles: ArticleEntity[], layouts: number[]) =>
  articles.filter(({ layout }) => layout !== undefined && layouts.includes(layout));

/** The children that a page lists as articles of their own, not as parts of a FAQ. */
export const SUB_ARTICLES = [Layout.DEFAULT, Layout.FAQ];
