import type { UnknownAction } from '@reduxjs/toolkit';
import type { ApiErrorBody } from '../api/errors';
import { createTable, listOf, patch, withoutEntityId } from './entityTable';

export type BoxResourceEntity = {
  id: number;
  /** 1 folder, 2 file, 3 draft, 4 link into the platform, 5 link to the outside. */
  type: number | string;
  name: string;
  ext?: string;
  url?: string;
  parent_id?: number | null;
  childs?: BoxResourceEntity[];
  isRestricted?: boolean;
  is_locked?: boolean;
  hasLockedParents?: boolean;
  breadcrumb?: unknown[];
  /** Where the box file that a link points to can be downloaded. */
  finalPath?: string;
};

export type BoxUploadFile = { id: number; path: string; filename: string; mime?: string };

/** The folder on screen of a sphere's file box. */
export type BoxState = {
  data: BoxResourceEntity[];
  /** Null for the root. */
  currentDir: BoxResourceEntity | null;
  /** The sphere whose box it is. */
  extId?: string;
  /** The folder that was asked for last; none while the box isn't open. */
  askedDirId?: number | null;
  uploadingFiles: BoxUploadFile[];
  error: ApiErrorBody | null;
};

type Refusal = { payload: ApiErrorBody };
type Asked = { meta: { extId: string; id?: number | null } };
type OfFile = { meta: { fileId: number | string } };

export type BoxActions = {
  ADD_BOX_START: Asked;
  ADD_BOX_SUCCESS: { payload: { children?: BoxResourceEntity[] | null } };
  ADD_BOX_ERROR: Refusal;
  ADD_CHILDREN_START: Asked;
  ADD_CHILDREN_SUCCESS: {
    payload: { children?: BoxResourceEntity[] | null; current: BoxResourceEntity | null };
  };
  ADD_CHILDREN_ERROR: Refusal;
  FETCH_RESOURCE_SUCCESS: { payload: { url: string }; meta: { id: number } };
  POST_UPLOAD_BOX_RESOURCE_START: { payload: BoxUploadFile[] };
  'POST_UPLOAD_BOX_RESOURCE_*_SUCCESS': OfFile;
  'POST_UPLOAD_BOX_RESOURCE_*_ERROR': OfFile;
  RESET_BOX: object;
};

export const initialBox: BoxState = { data: [], currentDir: null, uploadingFiles: [], error: null };

const asked = (state: BoxState, { meta }: Asked) =>
  patch(state, { extId: meta.extId, askedDirId: meta.id ?? null, error: null });
/** An answer that comes after the box has closed fills nothing. */
const answered = (state: BoxState, changes: Partial<BoxState>) =>
  state.askedDirId === undefined ? state : patch(state, changes);
const refused = (state: BoxState, { payload }: Refusal) => answered(state, { error: payload });
const uploaded = (state: BoxState, { meta }: OfFile) =>
  patch(state, { uploadingFiles: state.uploadingFiles.filter(({ id }) => id !== meta.fileId) });

const table = createTable<BoxState, BoxActions>(initialBox, {
  ADD_BOX_START: asked,
  ADD_BOX_SUCCESS: (state, { payload }) =>
    answered(state, { data: listOf(payload.children), currentDir: null }),
  ADD_BOX_ERROR: refused,
  ADD_CHILDREN_START: asked,
  ADD_CHILDREN_SUCCESS: (state, { payload }) =>
    answered(state, { data: listOf(payload.children), currentDir: payload.current }),
  ADD_CHILDREN_ERROR: refused,
  FETCH_RESOURCE_SUCCESS: (state, { payload, meta }) =>
    patch(state, {
      data: state.data.map((entry) =>
        entry.id === meta.id ? patch(entry, { finalPath: payload.url }) : entry,
      ),
    }),
  POST_UPLOAD_BOX_RESOURCE_START: (state, { payload }) =>
    patch(state, { uploadingFiles: [...state.uploadingFiles, ...payload] }),
  'POST_UPLOAD_BOX_RESOURCE_*_SUCCESS': uploaded,
  'POST_UPLOAD_BOX_RESOURCE_*_ERROR': uploaded,
  RESET_BOX: () => initialBox,
});

export const box = (state: BoxState | undefined, action: UnknownAction) =>
  table(state, withoutEntityId(action, 'fileId'));
