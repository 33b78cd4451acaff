import type { PickedFile, PickedGif } from './attachments';

/** What every composer hands over. */
export type WrittenBody = {
  string: string;
  sphere_id: string;
  attachments: { pictures: PickedFile[]; documents: PickedFile[] };
  gifs: PickedGif[];
  /** Of a post: 1 public, 2 staff, 3 private. */
  choice_write?: 1 | 2 | 3;
};

/** Where a post or comment stands that the user wrote on this phone. */
export const STATUS_WAITING_NETWORK = 1;
export const STATUS_WAITING_SENDING = 2;
export const STATUS_ERROR = 3;
export const STATUS_POST = 4;
export type TmpStatus =
  | typeof STATUS_WAITING_NETWORK
  | typeof STATUS_WAITING_SENDING
  | typeof STATUS_ERROR
  | typeof STATUS_POST;

/**
 * The payload that rolls back a write which never reached the platform. A post or comment is kept as
 * failed whatever the payload says; without one an earlier try has arrived, and only the copy goes.
 */
export const NETWORK_ERROR = 'network-error';

/** The id that the platform answers for a write it refused. */
export const REFUSED_ID = -1;

/** Temporary ids are negative until the platform has given a real one. */
export const isUnsent = (id: number) => id < 0;

/** The post's id in the answer to its writing. An answer without one is a refusal. */
export function getCommittedId(payload: { trune_id?: number | string } | undefined): number {
  const id = Number.parseInt(String(payload?.trune_id), 10);
  return Number.isNaN(id) ? REFUSED_ID : id;
}
