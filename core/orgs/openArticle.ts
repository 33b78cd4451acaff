import { type Opener, openRoute } from '../ui/routes/openRoute';

export type ArticleRouteParams = { articleId: number; type: number; orgId?: number };

/** Each article has one page in a stack: opened again, it is shown again. */
export function openArticle(navigation: Opener, params: ArticleRouteParams) {
  openRoute(navigation, 'Article', params, String(params.articleId));
}
