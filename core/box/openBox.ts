import { type Opener, openRoute } from '../ui/routes/openRoute';

export type BoxRouteParams = {
  externalId: string;
  fileId?: string | number;
  fromUnifiedSearch?: boolean;
  /** Of the file, where the opener knows them. */
  name?: string;
  ext?: string;
};

/** A file that was found has a box of its own: the one from which the search was opened stays. */
export function openBox(navigation: Opener, params: BoxRouteParams) {
  const { externalId, fileId, fromUnifiedSearch } = params;
  openRoute(navigation, 'Box', params, fromUnifiedSearch ? `${externalId} ${fileId}` : externalId);
}
