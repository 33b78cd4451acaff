import { type Opener, openRoute } from '../ui/routes/openRoute';

export type ThreadRouteParams = {
  externalId: string;
  truneId: number;
  autoFocus?: boolean;
};

/** Each post has one thread in a stack: opened again, it is shown again. */
export function openThread(navigation: Opener, params: ThreadRouteParams) {
  openRoute(navigation, 'Thread', params, String(params.truneId));
}
