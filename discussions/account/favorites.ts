import { XmppErrorMessage } from '../constants';
import { formatRoomName } from '../rooms/names';
import type { Session } from '../session';
import type { Favorite } from '../types';
import { getNodeFromJid } from '../xmpp/jid';
import { StanzaError } from '../xmpp/stanzaError';
import { XML_NS } from '../xmpp/vocabulary';
import { attribute, child, children, iq, isError, xml } from '../xmpp/xml';

const node = XML_NS.BOOKMARKS;

const toAccount = (session: Session, type: 'get' | 'set', content: Element) =>
  iq({ from: session.jid, type }, xml('pubsub', { xmlns: XML_NS.PUBSUB }, content));

function parseFavorites(items: Element | undefined): Favorite[] {
  return children(items, 'item').flatMap((item) => {
    const conference = child(item, 'conference', XML_NS.BOOKMARKS);
    if (!conference) return [];
    const id = getNodeFromJid(attribute(item, 'id'));
    return { id, name: attribute(conference, 'name'), bookmarked: true };
  });
}

export function retrieveBookmarks(session: Session) {
  session.request('bookmarks', toAccount(session, 'get', xml('items', { node })), (answer) => {
    const error = StanzaError.of(answer);
    // Somebody who never had a favourite has no list either.
    if (isError(answer) && error?.condition !== XmppErrorMessage.ITEM_NOT_FOUND) {
      return session.logger.debug('DEBUG', 'An error occured while fetching bookmarks', error);
    }
    const favorites = parseFavorites(child(child(answer, 'pubsub', XML_NS.PUBSUB), 'items'));
    session.callbacks.onGetFavorites?.(
      favorites.map((each) => ({ ...each, name: formatRoomName(session.options, each.name) })),
    );
  });
}

export function addBookmark(session: Session, room: string, name: string) {
  const item = xml('item', { id: room }, xml('conference', { xmlns: XML_NS.BOOKMARKS, name }));
  const request = toAccount(session, 'set', xml('publish', { node }, item));
  session.request('bookmark', request, (answer) => {
    if (isError(answer)) {
      const text = `An error occured while adding bookmark for room ${room}`;
      return session.logger.error('ERROR', text, StanzaError.of(answer));
    }
    session.callbacks.onAddToFavorites?.({ id: getNodeFromJid(room), name, bookmarked: true });
  });
}

export function removeBookmark(session: Session, room: string) {
  const retract = xml('retract', { node, notify: 'true' }, xml('item', { id: room }));
  session.request('bookmark', toAccount(session, 'set', retract), (answer) => {
    if (isError(answer)) {
      const text = `An error occured while removing bookmark for room ${room}`;
      return session.logger.debug('DEBUG', text, StanzaError.of(answer));
    }
    session.callbacks.onRemoveFromFavorites?.(getNodeFromJid(room));
  });
}

export function handleBookmarkEvent(session: Session, items: Element) {
  for (const favorite of parseFavorites(items)) session.callbacks.onAddToFavorites?.(favorite);
  for (const retract of children(items, 'retract')) {
    session.callbacks.onRemoveFromFavorites?.(getNodeFromJid(attribute(retract, 'id')));
  }
}
