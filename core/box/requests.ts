/*
 * Builds the requests of a box without sending them; the caller dispatches the result. Their meta
 * carries the box id, so that answers reach the right one of several open boxes, and the keys by
 * which rows and header see that something is running.
 */
import { apiPath } from '../api/apiPath';
import type { StoredError } from '../api/errors';
import { type ApiCallAction, getDefaultTypes } from '../api/requestActions';
import { listingOf } from './selectors';
import type { FolderId, OpenBox } from './types';

export function getContent({ externalId, boxId }: OpenBox, folderId: FolderId): ApiCallAction {
  const isRoot = folderId === null;
  return {
    url: isRoot ? `/spheres/${externalId}/boxresources` : `/boxresources/${folderId}/children`,
    method: 'GET',
    types: getDefaultTypes(isRoot ? 'ADD_BOX' : 'ADD_CHILDREN'),
    meta: { extId: externalId, id: folderId, of: boxId, load: listingOf(boxId) },
  };
}

export const resourcePress = (boxId: string, id: number | string) => `box ${boxId} file ${id}`;

type Wanted = {
  /** Of the link that points to the file. */
  id?: number;
  /**
   * Receives an empty string when the answer holds no address, so callers must be ready for that.
   */
  onFound: (url: string) => void;
  onRefused?: (error: StoredError) => void;
};

/** Asks where the box file with this code can be downloaded. */
export function fetchResource(boxId: string, code: string, wanted: Wanted): ApiCallAction {
  // Without an id the code takes its place in the press key: code 34 gives "box … file 34".
  const { id = code, onFound, onRefused } = wanted;
  return {
    url: apiPath`/boxresources/${code}`,
    method: 'GET',
    types: {
      success: [
        'FETCH_RESOURCE_SUCCESS',
        ({ url = '' }: { url?: string }) =>
          () =>
            onFound(url),
      ],
      // Without `onRefused` a failure passes here without any effect.
      error: (error: StoredError) => () => onRefused?.(error),
    },
    meta: { id, of: boxId, press: resourcePress(boxId, id), showsOwnFailure: 'refusal' },
  };
}

export const resetBox = (boxId: string) => ({ type: 'RESET_BOX', meta: { of: boxId } });
