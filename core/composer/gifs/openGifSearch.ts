import { type Opener, openRoute } from '../../ui/routes/openRoute';

export const GifContext = { SPHERE: 'sphere', DISCUSSION: 'discussion' } as const;

export type SearchGifsRouteParams = {
  context: (typeof GifContext)[keyof typeof GifContext];
  /** The composer that gets the pick, as `composerOf` names it. */
  contextId: string;
  /** The sphere whose colour the header takes. */
  externalId?: string;
};

export function openGifSearch(navigation: Opener, params: SearchGifsRouteParams) {
  openRoute(navigation, 'SearchGifs', params);
}
