import { type Opener, openRoute } from '../ui/routes/openRoute';

export type DiscussionRouteParams = { discussionId: string };
export type ChatRouteParams = DiscussionRouteParams & { autoFocus?: boolean };

/** Each discussion has one screen in a stack: opened again, it is shown again. */
export function openChat(navigation: Opener, params: ChatRouteParams) {
  openRoute(navigation, 'Chat', params, params.discussionId);
}
