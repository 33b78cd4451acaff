import { getProfile } from '../../profiles/selectors';
import type { OfflineEffect } from '../../store/outbox';
import type { RootState } from '../../store/store';
import type { PickedFile } from '../../tables/attachments';
import type { CommentsActions } from '../../tables/comments';
import type { ActionOf } from '../../tables/entityTable';
import type { SpheresActions } from '../../tables/spheres';
import type { TruneOwner, TrunesActions, WrittenEntity } from '../../tables/trunes';
import {
  STATUS_WAITING_NETWORK,
  STATUS_WAITING_SENDING,
  type WrittenBody,
} from '../../tables/unsentWrites';

/** What people do to posts and comments, as the tables know it. */
export type PostAction = ActionOf<TrunesActions & CommentsActions & SpheresActions>;

const nameOf = (file: PickedFile) => file.filename ?? file.path.split('/').at(-1) ?? '';

const attached = (file: PickedFile) => ({
  id: -Math.random(),
  path: file.path,
  title: nameOf(file),
});

/** The signed-in user as an author, until the platform sends the real one. */
function ownerOf(state: RootState, externalId: string): TruneOwner {
  const { login, avatar, complete_name, sname } = state.account;
  return { login, img: getProfile(state, externalId).avatar ?? avatar ?? '', complete_name, sname };
}

/** What a post or comment shows before the platform knows it. */
export function writtenRecord(id: number, body: WrittenBody, state: RootState): WrittenEntity {
  return {
    id,
    isOwner: true,
    owner: ownerOf(state, body.sphere_id),
    string_original: body.string,
    isTmp: true,
    draft: body,
    tmpStatus: state.offline.online ? STATUS_WAITING_SENDING : STATUS_WAITING_NETWORK,
    timestamp: Math.floor(Date.now() / 1000),
    not_read: false,
    reactions: { details: { LIKE: 0, DISLIKE: 0 }, mine: '', total: 0 },
    pictures: [
      ...body.attachments.pictures.map(attached),
      ...body.gifs.map((gif) => ({ id: gif.id, path: gif.src, title: gif.alt })),
    ],
    docs: body.attachments.documents.map(attached),
  };
}

/** The request that writes it, once its files have reached the platform. */
export function writeEffect(body: WrittenBody, truneId?: number): OfflineEffect {
  const files = [...body.attachments.pictures, ...body.attachments.documents];
  const target = { externalId: body.sphere_id, truneId };
  return {
    url: '/trune/write',
    method: 'POST',
    params: body,
    ...(files.length > 0 && {
      uploads: {
        url: '/upload/attachment',
        target,
        files: files.map((file) => ({
          path: file.path,
          filename: nameOf(file),
          type: file.mime,
        })),
      },
    }),
  };
}
