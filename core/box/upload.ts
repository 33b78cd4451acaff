/*
 * Uploads picked files into a folder of a box. A start action announces the whole batch; then each
 * file goes its own way at the same time as the others: bytes first, then an entry that refers to
 * them, then a new listing for the boxes that show the folder. A change of session in between ends
 * the work silently.
 */
import {
  type ApiCallAction,
  getDefaultTypes,
  redirect,
  type StoreTools,
} from '../api/requestActions';
import type { Picked } from '../device/files/picked';
import { currentEpoch } from '../session/sessionEpoch';
import { releasePicked } from '../store/pickedFiles';
import type { RootState } from '../store/store';
import { type StoredFile, uploadFile } from '../store/uploadFile';
import type { BoxUploadFile } from '../tables/box';
import { splitFileName } from '../ui/files';
import { ResourceType } from './entries';
import { getContent } from './requests';
import { selectBoxesShowing } from './selectors';
import type { FolderId, OpenBox } from './types';

const UPLOAD = 'POST_UPLOAD_BOX_RESOURCE';
const UPLOAD_PATH = '/upload/box_resource';

type Place = OpenBox & { folderId: FolderId };

/**
 * Counts across all boxes and batches, since the id becomes part of action types: two uploads with
 * the same id could not be told apart.
 */
let lastId = 0;

/** Puts files into a folder, each by itself: first its bytes, then its entry. `onError` hears of each that fails. */
export const postUploadBoxResources =
  (place: Place, picked: Pick<Picked, 'path' | 'filename' | 'mime'>[], onError: () => void) =>
  async (dispatch: StoreTools['dispatch'], getState: () => RootState) => {
    if (picked.length === 0) return;
    const { externalId, boxId, folderId } = place;
    // Remembers the session in which the upload began. Each comparison after a wait keeps results
    // from being written into the session that follows.
    const epoch = currentEpoch();
    const files = picked.map((file) => ({ ...file, id: ++lastId }));
    dispatch({ type: `${UPLOAD}_START`, payload: files, meta: { of: boxId } });

    async function storeBytes({ path, filename, mime }: BoxUploadFile) {
      const file = { path, filename, type: mime };
      return uploadFile({ dispatch, getState }, UPLOAD_PATH, { externalId }, file);
    }

    async function send(file: BoxUploadFile) {
      // A failed transfer becomes undefined here, so one file can't make the joint wait for the
      // batch reject.
      const stored = await storeBytes(file).catch(() => undefined);
      if (epoch !== currentEpoch()) return;
      let isCreated = false;
      // Runs only through the success of the entry's request. If the bytes or the entry fail, the
      // flag stays false and the file is reported below.
      const note = () => {
        isCreated = true;
      };
      if (stored?.id !== undefined) {
        await dispatch(createEntry(place, file, stored, note));
        // Also after a failure: the entry may be there, and only the answer have got lost.
        const boxes = selectBoxesShowing(getState(), externalId, folderId);
        // The boxes were looked up after the entry's request, so one that has meanwhile moved to
        // another folder isn't pulled back.
        await Promise.all(boxes.map((box) => dispatch(getContent(box, folderId))));
      }
      if (epoch !== currentEpoch()) return;
      // Done after success and failure alike, once neither the bytes nor the entry need the picked
      // file.
      releasePicked([file]);
      if (isCreated) return;
      dispatch({ type: `${UPLOAD}_${file.id}_ERROR`, meta: { fileId: file.id, of: boxId } });
      onError();
    }
    await Promise.all(files.map(send));
  };

function createEntry(
  place: Place,
  file: BoxUploadFile,
  stored: StoredFile,
  onCreated: () => void,
): ApiCallAction {
  // Only the success type is taken from the defaults. The error action is dispatched in `send`,
  // which covers failures of both steps in one place.
  const { success } = getDefaultTypes(`${UPLOAD}_${file.id}`);
  return {
    url: `/spheres/${place.externalId}/boxresources`,
    method: 'POST',
    params: {
      ...splitFileName(file.filename),
      type: ResourceType.BOX_FILE,
      cloudfile_id: String(stored.id),
      url: stored.url,
      parent_id: place.folderId,
    },
    types: { success: [success, ...redirect(onCreated)] },
    meta: { fileId: file.id, of: place.boxId },
  };
}
