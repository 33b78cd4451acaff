import { convertMediaToUint8Array } from '../../device/files/pickedCopies';
import { utilLog } from '../../device/logging';
import { currentEpoch } from '../../session/sessionEpoch';
import { releasePicked } from '../../store/pickedFiles';
import type { AppStore, RootState } from '../../store/store';
import type { ComposerAttachments, PickedFile } from '../../tables/attachments';
import { type Dialog, dialogsActions, TEMP_DIALOG_ID_PREFIX } from '../../tables/dialogs';
import { passProportionsOn } from '../bubble/proportions';
import { DiscussionClient } from '../discussionClient';
import { selectMe, selectNewestServerId, selectSortedDialogsByDiscussion } from '../selectors';
import type { Answers } from './answers';
import type { Copies } from './copies';
import type { Link } from './link';
import { timeAfter } from './merging';

export type Written = { discussionId: string; text: string; attachments: ComposerAttachments };

const buildTempDialogId = () =>
  `${TEMP_DIALOG_ID_PREFIX}${Date.now()}${Math.floor(Math.random() * 100_000)}`;

/** The temporary copies of one press, in the order in which they are sent: the text comes last. */
function buildSequence(state: RootState, { discussionId, text, attachments }: Written): Dialog[] {
  const { gifs, pictures, documents } = attachments;
  const parts = [
    ...gifs.map((gif) => ({ body: gif.src, attachedUrl: gif.src, source: { gif } })),
    ...[...pictures, ...documents].map((file) => ({
      body: file.path,
      attachedUrl: file.path,
      source: { file },
    })),
    ...(text.trim() ? [{ body: text, source: {} }] : []),
  ];
  const time = timeAfter(selectSortedDialogsByDiscussion(state, discussionId), Date.now());
  const afterId = selectNewestServerId(state, discussionId);
  return parts.map(({ source, ...content }, place) => ({
    ...content,
    id: `${buildTempDialogId()}${place}`,
    discussionId,
    author: selectMe(state),
    stamp: new Date().toISOString(),
    time: time + place,
    sending: { ...source, step: 'waiting', afterId },
  }));
}

async function upload({ path, filename = 'file', mime = 'application/octet-stream' }: PickedFile) {
  const data = await convertMediaToUint8Array(path);
  const file = { name: filename, size: data.byteLength, type: mime, data };
  const url = await DiscussionClient.uploadFile(file);
  if (!url) throw new Error('The upload gave no address');
  passProportionsOn(path, url);
  return url;
}

type Tools = { store: AppStore; link: Link; copies: Copies; answers: Answers };

/** Shows all that was written at once, and sends it part by part. A part that fails stays as failed. */
export async function launchSendingSequence(tools: Tools, written: Written) {
  const { store, link, copies, answers } = tools;
  const epoch = currentEpoch();
  const stepOf = (id: string) => store.getState().dialogs.entities[id]?.sending?.step;

  async function send(copy: Dialog) {
    const { discussionId, sending } = copy;
    const url = sending?.file && (await upload(sending.file));
    // An upload may outlast its connection.
    if (!link.canSend()) await answers.expect('attached');
    while (copies.hasDoubts(discussionId)) await copies.afterDoubts(discussionId);
    if (epoch !== currentEpoch() || !stepOf(copy.id)) return;
    copies.handOver(copy, url);
  }

  const sequence = buildSequence(store.getState(), written);
  for (const dialog of sequence) store.dispatch(dialogsActions.tempDialogAdded({ dialog }));
  for (const copy of sequence) {
    if (!stepOf(copy.id)) break;
    await send(copy).catch((failure) => {
      utilLog('context').error('discussions', 'sending failed', failure);
      store.dispatch(dialogsActions.tempDialogsMoved({ ids: [copy.id], step: 'failed' }));
    });
  }
  releasePicked([...written.attachments.pictures, ...written.attachments.documents]);
}
