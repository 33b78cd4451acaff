import { type Opener, openRoute } from '../ui/routes/openRoute';
import { Portal } from './articles/layouts';
import type { ArticleRouteParams } from './openArticle';

export type PortalRouteParams = {
  /** The organization. Some openers have its id as a text. */
  id: number | string;
  name?: string;
  /** The page that the tab of the articles opens on. */
  screen?: 'Article';
  params?: ArticleRouteParams;
};

export type PortalTabsParams = {
  screen: 'HomePortal' | 'ArticlesPortal';
  params: PortalRouteParams;
};

/** Each organization has one portal: opened again, it is shown again. */
export function openPortal(navigation: Opener, id: number, name: string) {
  const tab = { screen: 'HomePortal', params: { id, name } } as const;
  openRoute(navigation, 'PortalBottomTab', tab, String(id));
}

/** An article among the others of its organization's portal. */
export function openPortalArticle(navigation: Opener, orgId: number, articleId: number) {
  const params = { articleId, type: Portal.INTERNAL, orgId, routeKey: String(articleId) };
  const tab = {
    screen: 'ArticlesPortal',
    params: { id: orgId, screen: 'Article', params },
  } as const;
  openRoute(navigation, 'PortalBottomTab', tab, String(orgId));
}
