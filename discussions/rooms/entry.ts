import { XmppErrorMessage } from '../constants';
import type { Session } from '../session';
import { getNodeFromJid, getResourceFromJid } from '../xmpp/jid';
import { StanzaError } from '../xmpp/stanzaError';
import { PresenceStatusCode, XML_NS } from '../xmpp/vocabulary';
import { attribute, child, isError, pres, xml } from '../xmpp/xml';
import { destroyRoom } from './administration';
import { buildDistinctNick, buildRoomNick } from './names';
import { statusCodeParser } from './participants';

export const nicknameIn = (session: Session, room: string) =>
  session.nicknames.get(getNodeFromJid(room)) ?? buildRoomNick(session.me);

/** A room gives a nickname to one person only: the second of that name adds the login. */
export function requestUnderFreeNickname(
  session: Session,
  room: string,
  kind: string,
  build: (nick: string) => Element,
  onAnswer?: (answer: Element) => void,
) {
  const nick = nicknameIn(session, room);
  const distinct = buildDistinctNick(session.me);
  session.request(kind, build(nick), (answer) => {
    const isTaken = StanzaError.of(answer)?.condition === XmppErrorMessage.CONFLICT;
    if (isTaken && nick !== distinct) session.request(kind, build(distinct), onAnswer);
    else onAnswer?.(answer);
  });
}

type Entry = {
  /** The word in the stanza's id. */
  kind?: string;
  /** How many past messages the room sends along. */
  history?: number;
  onEntered?: () => void;
  /** Entering a room that doesn't exist creates it. Without this, that wasn't meant. */
  onCreated?: () => void;
};

export function sendPresenceToRoom(session: Session, room: string, entry: Entry = {}) {
  const { kind = 'roompresence', history = 0, onEntered, onCreated } = entry;
  const build = (nick: string) =>
    pres(
      { from: session.jid, to: `${room}/${nick}` },
      xml('x', { xmlns: XML_NS.MUC }, xml('history', { maxstanzas: history })),
    );
  const discussionId = getNodeFromJid(room);
  session.entered.add(discussionId);
  requestUnderFreeNickname(session, room, kind, build, (answer) => {
    if (isError(answer)) {
      session.entered.delete(discussionId);
      return session.handleStanzaError(answer);
    }
    session.nicknames.set(discussionId, getResourceFromJid(attribute(answer, 'from')));
    const codes = statusCodeParser(child(answer, 'x', XML_NS.MUC_USER));
    if (!codes.includes(PresenceStatusCode.CREATED)) onEntered?.();
    else if (onCreated) onCreated();
    // It was destroyed while the user was away, and must not come back empty and nameless.
    else destroyRoom(session, room);
  });
}

export function exitRoom(session: Session, room: string) {
  const to = `${room}/${nicknameIn(session, room)}`;
  session.request('exitroom', pres({ from: session.jid, to, type: 'unavailable' }));
}
