import { infoQuery, itemsQuery, parseItems } from '../account/discovery';
import type { Session } from '../session';
import { getNodeFromJid } from '../xmpp/jid';
import { StanzaError } from '../xmpp/stanzaError';
import { attribute, child, isError } from '../xmpp/xml';
import { participantItemParser } from './participants';

export function getOccupants(session: Session, room: string) {
  session.request('iq', itemsQuery(session, room), (answer) => {
    const items = parseItems(answer);
    if (!items) return session.logger.warn('WARN', 'handleGetOccupants ERROR', room);
    const participants = items.map((item) => ({
      ...participantItemParser(item, room, attribute(item, 'name')),
      online: true,
    }));
    session.cache.setParticipants(participants);
    session.callbacks.onSetParticipants?.(participants);
  });
}

async function askRoom(session: Session, query: Element) {
  const answer = await session.ask('iq', query);
  if (!isError(answer) && attribute(answer, 'from')) return answer;
  throw StanzaError.of(answer) ?? new Error('The room has not answered');
}

export async function getOccupantsAsync(session: Session, room: string) {
  const items = parseItems(await askRoom(session, itemsQuery(session, room))) ?? [];
  return items.map((item) => ({ jid: attribute(item, 'jid') })).filter(({ jid }) => jid);
}

/** The discussion's id, if its room exists. */
export async function getRoomInfo(session: Session, room: string) {
  return getNodeFromJid(attribute(await askRoom(session, infoQuery(session, room)), 'from'));
}

export async function getRoomName(session: Session, room: string) {
  const query = child(await askRoom(session, infoQuery(session, room)), 'query');
  return attribute(child(query, 'identity'), 'name');
}
