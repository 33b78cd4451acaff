import type { Session } from '../session';
import type { ArchiveQueryOptions, DiscussionMessage } from '../types';
import { getNodeFromJid, getResourceFromJid, isSameBareJid } from '../xmpp/jid';
import { XML_NS } from '../xmpp/vocabulary';
import { attribute, child, iq, isError, rawText, submittedForm, xml } from '../xmpp/xml';
import { parseContent } from './content';
import { publishLatestReadMessage } from './latestRead';

const LIMIT_DEFAULT = 20;

/** Not every server turns a page round when it is asked to. */
function newestOf(first?: DiscussionMessage, last?: DiscussionMessage) {
  return first && last && Date.parse(last.stamp) > Date.parse(first.stamp) ? last : first;
}

/** The last message of a room, behind whatever was archived after it without a text, as a subject is. */
export function fetchLastMessage(session: Session, room: string, lastMessageId?: string) {
  const limit = lastMessageId ? LIMIT_DEFAULT : 1;
  fetchArchivedMessages(session, room, { lastMessageId, limit }, (oldestId) =>
    fetchLastMessage(session, room, oldestId),
  );
}

/**
 * Asks for one page, and returns the id under which it is reported. One that holds no text and has
 * others before it goes to `onTextless` instead.
 */
export function fetchArchivedMessages(
  session: Session,
  room: string,
  { lastMessageId, limit = LIMIT_DEFAULT, markAsRead }: ArchiveQueryOptions,
  onTextless?: (oldestId: string) => void,
): string {
  const queryId = session.newId('archive');
  const discussionId = getNodeFromJid(room);
  const query = xml(
    'query',
    { xmlns: XML_NS.MAM_2, queryid: queryId },
    submittedForm(XML_NS.MAM_2),
    xml('set', { xmlns: XML_NS.RSM }, xml('before', {}, lastMessageId), xml('max', {}, `${limit}`)),
    xml('flip-page'),
  );
  const request = iq({ type: 'set', from: session.jid, to: room, id: queryId }, query);
  session.archiveQueries.set(queryId, { room });
  return session.request('archive', request, (answer) => {
    const page = session.archiveQueries.get(queryId);
    session.archiveQueries.delete(queryId);
    if (isError(answer)) return session.handleStanzaError(answer);
    const fin = child(answer, 'fin', XML_NS.MAM_2);
    const set = child(fin, 'set', XML_NS.RSM);
    if (!set) return;
    const lastId = rawText(child(set, 'last')) || undefined;
    const complete = attribute(fin, 'complete') === 'true';
    if (onTextless && lastId && !complete && !page?.first) return onTextless(lastId);

    const newest = markAsRead && !lastMessageId && newestOf(page?.first, page?.last);
    if (newest) {
      publishLatestReadMessage(session, { discussionId, id: newest.id, readBy: session.jid });
    }
    session.callbacks.onMessageResultMeta?.(discussionId, queryId, {
      firstId: rawText(child(set, 'first')) || undefined,
      lastId,
      complete,
    });
  });
}

/** Counts only while its query runs, and from the room that was asked. */
export function handleGroupMessageResult(session: Session, result: Element, room: string) {
  const queryId = attribute(result, 'queryid');
  const query = session.archiveQueries.get(queryId);
  if (!query || !isSameBareJid(query.room, room)) return;
  const forwarded = child(result, 'forwarded', XML_NS.FORWARD_0);
  const archived = child(forwarded, 'message');
  if (!archived || attribute(archived, 'type') !== 'groupchat') return;
  const { body, attachedUrl, tempId, authorJid = '' } = parseContent(archived);
  if (!body) return;

  const message: DiscussionMessage = {
    id: attribute(result, 'id'),
    discussionId: getNodeFromJid(room),
    author: {
      id: getNodeFromJid(authorJid),
      nickName: getResourceFromJid(attribute(archived, 'from')),
    },
    body,
    stamp: attribute(child(forwarded, 'delay', XML_NS.DELAY), 'stamp'),
    attachedUrl,
    temp: { id: tempId },
  };
  query.first ??= message;
  query.last = message;
  session.callbacks.onMessageResult?.(queryId, message);
}
