import type { PublicVCard } from '../cache';
import { buildRoomNick } from '../rooms/names';
import type { Session } from '../session';
import type { AvatarData } from '../types';
import { getBareJidFromJid } from '../xmpp/jid';
import { XML_NS } from '../xmpp/vocabulary';
import { child, getText, iq, isError, rawText, xml } from '../xmpp/xml';

export function publishPublicVCard(session: Session, onStored: () => void) {
  const { avatar } = session.me;
  const name = buildRoomNick(session.me);
  const vCard = xml(
    'vCard',
    { xmlns: XML_NS.VCARD_TEMP },
    xml('fn', {}, name),
    xml('nickname', {}, name),
    xml('jabberid', {}, session.jid),
    avatar &&
      xml(
        'photo',
        {},
        avatar.type && xml('type', {}, avatar.type),
        avatar.data && xml('binval', {}, avatar.data),
      ),
    avatar?.url && xml('url', {}, avatar.url),
  );
  session.request('vcard', iq({ from: session.jid, type: 'set' }, vCard), (answer) => {
    if (!isError(answer)) onStored();
  });
}

/** The card is `jid`'s, whoever it names itself. Other clients write their names in capitals. */
function parseVCard(jid: string, element: Element): PublicVCard {
  const vCard: PublicVCard = { jid };
  for (const field of Array.from(element.getElementsByTagName('*'))) {
    const name = field.nodeName.toLowerCase();
    if (name === 'url') vCard.url = rawText(field);
    else if (name === 'fn' || name === 'nickname') vCard[name] = getText(field);
    else if (name === 'type' || name === 'binval') {
      vCard.photo = { ...vCard.photo, [name]: getText(field) };
    }
  }
  return vCard;
}

async function fetchVCard(session: Session, jid: string): Promise<PublicVCard | null> {
  const request = iq({ to: jid, type: 'get' }, xml('vCard', { xmlns: XML_NS.VCARD_TEMP }));
  const answer = await session.ask('vcard', request).catch(() => undefined);
  const element = child(answer, 'vCard', XML_NS.VCARD_TEMP);
  if (element) session.cache.setVCard(parseVCard(jid, element));
  session.vCardRequests.delete(jid);
  return session.cache.getVCard(jid);
}

/** Never fails. A listing meets the same people in many rooms: each is asked once at a time. */
export function retrievePublicVCard(session: Session, anyJid: string) {
  const jid = getBareJidFromJid(anyJid);
  const request = session.vCardRequests.get(jid) ?? fetchVCard(session, jid);
  session.vCardRequests.set(jid, request);
  return request;
}

export function buildAvatarFromVCard(vCard: PublicVCard | null): AvatarData | undefined {
  if (!vCard?.url) return undefined;
  return { url: vCard.url, data: vCard.photo?.binval, type: vCard.photo?.type };
}

/** Calls `receive` once, at once where the answer is known, and also when there is no avatar. */
export function handleUserAvatar(
  session: Session,
  jid: string,
  receive: (avatar?: AvatarData) => void = () => {},
) {
  if (session.isMeJid(jid)) return receive(session.me.avatar);
  const { cache } = session;
  if (!cache.isVCardExpired(jid)) return receive(buildAvatarFromVCard(cache.getVCard(jid)));
  const lookUp = retrievePublicVCard(session, jid).then(buildAvatarFromVCard);
  session.run('handleUserAvatar', lookUp.then(receive));
}
