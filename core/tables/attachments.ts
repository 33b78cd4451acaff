/*
 * Collects the pictures, documents and GIFs that wait in one composer until they are removed or
 * all are reset. Each case builds a new list of the kind it changes and leaves the other two
 * alone. The state doesn't say which composer it belongs to; the names from `composerOf` tell them
 * apart.
 */
import { createTable, patch } from './entityTable';

/** A file as the picker returned it. */
export type PickedFile = {
  path: string;
  filename?: string;
  mime?: string;
  size?: number;
  [fromPicker: string]: unknown;
};

export type PickedGif = {
  id: string;
  src: string;
  preview: string;
  width: number;
  height: number;
  alt: string;
};

/** The names under which the composers' attachments are kept apart. */
export const composerOf = {
  // The kind is part of the name, so a sphere `12` and a post 12 don't share their attachments.
  sphere: (externalId: string) => `sphere ${externalId}`,
  post: (truneId: number) => `post ${truneId}`,
  discussion: (discussionId: string) => `discussion ${discussionId}`,
};

/** What waits in one composer. */
export type ComposerAttachments = {
  pictures: PickedFile[];
  documents: PickedFile[];
  gifs: PickedGif[];
};

export type AttachmentsActions = {
  ADD_PICTURE: { file: PickedFile };
  REMOVE_PICTURE: { file: Pick<PickedFile, 'path'> };
  ADD_DOCUMENT: { file: PickedFile };
  REMOVE_DOCUMENT: { file: Pick<PickedFile, 'path'> };
  ADD_GIF: { file: PickedGif };
  REMOVE_GIF: { file: Pick<PickedGif, 'src'> };
  RESET_ATTACHMENT: object;
};

export const initialAttachments: ComposerAttachments = { pictures: [], documents: [], gifs: [] };

export const attachments = createTable<ComposerAttachments, AttachmentsActions>(
  initialAttachments,
  {
    ADD_PICTURE: (state, { file }) => patch(state, { pictures: [...state.pictures, file] }),
    // Files are matched by path alone, and every entry with that path goes.
    REMOVE_PICTURE: (state, { file }) =>
      patch(state, { pictures: state.pictures.filter(({ path }) => path !== file.path) }),
    ADD_DOCUMENT: (state, { file }) => patch(state, { documents: [...state.documents, file] }),
    REMOVE_DOCUMENT: (state, { file }) =>
      patch(state, { documents: state.documents.filter(({ path }) => path !== file.path) }),
    // A GIF chosen again moves to the end and isn't listed twice: a, b and then a gives b, a.
    ADD_GIF: (state, { file }) =>
      patch(state, { gifs: [...state.gifs.filter(({ id }) => id !== file.id), file] }),
    // Removal goes by `src`, though adding tells GIFs apart by `id`.
    REMOVE_GIF: (state, { file }) =>
      patch(state, { gifs: state.gifs.filter(({ src }) => src !== file.src) }),
    RESET_ATTACHMENT: () => initialAttachments,
  },
);
