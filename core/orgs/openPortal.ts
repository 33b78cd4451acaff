import { type Opener, openRoute } from '../ui/routes/openRoute';

/** Each organization has one portal: opened again, it is shown again. */
export function openPortal(navigation: Opener, id: number, name: string) {
  const params = { screen: 'HomePortal', params: { id, name } };
  openRoute(navigation, 'PortalBottomTab', params, String(id));
}

/** An article among the others of its organization's portal. */
export function openPortalArticle(navigation: Opener, orgId: number, articleId: number) {
  const article = { screen: 'Article', params: { articleId, orgId } };
  const params = { screen: 'ArticlesPortal', params: { id: orgId, ...article } };
  openRoute(navigation, 'PortalBottomTab', params, String(orgId));
}
