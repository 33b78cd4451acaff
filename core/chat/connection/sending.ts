import { convertMediaToUint8Array } from '../../device/files/pickedCopies';
import { utilLog } from '../../device/logging';
import { currentEpoch } from '../../session/sessionEpoch';
import { releasePicked } from '../../store/pickedFiles';
import type { AppStore, RootState } from '../../store/store';
import type { ComposerAttachments, PickedFile } from '../../tables/attachments';
import {
  type Dialog,
  dialogsActions,
  type Sending,
  TEMP_DIALOG_ID_PREFIX,
} from '../../tables/dialogs';
import { passProportionsOn } from '../bubble/proportions';
import { DiscussionClient } from '../discussionClient';
import { selectMe, selectNewestServerId, selectSortedDialogsByDiscussion } from '../selectors';
import { ANSWER_PATIENCE_MS, type Answers } from './answers';
import type { Archive } from './archive';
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

type Tools = { store: AppStore; link: Link; archive: Archive; answers: Answers };

/** Shows all that was written at once, and sends it part by part. A part that fails stays as failed. */
export async function launchSendingSequence(tools: Tools, written: Written) {
  const { store, link, archive, answers } = tools;
  const epoch = currentEpoch();
  const move = (id: string, step: Sending['step']) =>
    store.dispatch(dialogsActions.tempDialogsMoved({ ids: [id], step }));
  const stepOf = (id: string) => store.getState().dialogs.entities[id]?.sending?.step;

  async function handOver({ id, discussionId, body, sending }: Dialog) {
    const url = sending?.file ? await upload(sending.file) : sending?.gif?.src;
    // An upload may outlast its connection.
    if (!link.canSend()) await answers.expect('attached');
    if (epoch !== currentEpoch() || !stepOf(id)) return;
    move(id, 'handedOver');
    if (url) DiscussionClient.sendFile(discussionId, url, { tempId: id });
    else DiscussionClient.sendMessage(discussionId, body, { tempId: id });
    // Without an echo, only the archive knows whether the room has it.
    setTimeout(
      () => stepOf(id) === 'handedOver' && archive.askNewest(discussionId),
      ANSWER_PATIENCE_MS,
    );
  }

  const copies = buildSequence(store.getState(), written);
  for (const dialog of copies) store.dispatch(dialogsActions.tempDialogAdded({ dialog }));
  for (const copy of copies) {
    if (!stepOf(copy.id)) break;
    await handOver(copy).catch((failure) => {
      utilLog('context').error('discussions', 'sending failed', failure);
      move(copy.id, 'failed');
    });
  }
  releasePicked([...written.attachments.pictures, ...written.attachments.documents]);
}
