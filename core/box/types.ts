/** An open box. One sphere may have two, each with its own folder: `boxId` is its route's key. */
export type OpenBox = { externalId: string; boxId: string };

/** Null for the root. */
export type FolderId = number | null;
