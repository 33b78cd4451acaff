/*
 * Handles what people know of each other: presence, contacts, last activity, profiles and push
 * tokens. The facts are in the accounts, where `follows` and `asked` belong to the person who
 * wants the presence, so finding somebody's followers means going through all accounts. A device's
 * own `presence` field marks it as online; coming online sets it and collects what has waited, and
 * going offline clears it.
 */
import { fullName, world } from '../world.ts';
import { type Device, jidOf } from './model.ts';
import { accountOf, chat, onlineDevices, tell } from './state.ts';
import { attribute, bare, bounce, children, type Element, type Xml, xml } from './xml.ts';

const presenceOf = ({ jid, presence }: Device) =>
  xml`<presence from="${jid}">${presence}</presence>`;

/**
 * The person's own devices are told too, once and last, which is why the loop leaves them out.
 */
function tellFollowers(user: string, stanza: Xml) {
  for (const [other, { follows }] of chat.accounts) {
    if (other !== user && follows.has(user)) tell(other, stanza);
  }
  tell(user, stanza);
}

function comeOnline(device: Device, presence: Element) {
  const account = accountOf(device.user);
  // Set first, because `presenceOf` reads it. An empty list still counts as online.
  device.presence = children(presence);
  tellFollowers(device.user, presenceOf(device));
  for (const other of [...account.follows].flatMap(onlineDevices)) device.send(presenceOf(other));
  for (const [other, { asked }] of chat.accounts) {
    if (asked.has(device.user)) device.send(xml`<presence from="${other}" type="subscribe"/>`);
  }
  // `splice` empties the list, so the messages go to the first device that comes online and aren't
  // sent again with its next presence.
  for (const message of account.waiting.splice(0)) device.send(message);
}

export function goOffline(device: Device) {
  // A device that has already gone offline changes nothing more, so `lastSeen` keeps the earlier
  // time and followers aren't told twice.
  if (!device.presence) return;
  device.presence = undefined;
  accountOf(device.user).lastSeen = Date.now();
  tellFollowers(device.user, xml`<presence from="${device.jid}" type="unavailable"/>`);
}

function rosterItem(user: string, contact: string) {
  const { follows, asked } = accountOf(user);
  // The user's side picks the pair, the contact's side the entry in it. If the user follows the
  // contact it is "to", or "both" when the contact follows back; otherwise it is "none" or "from".
  const states = follows.has(contact) ? ['to', 'both'] : ['none', 'from'];
  const subscription = states[Number(accountOf(contact).follows.has(user))];
  const ask = asked.has(contact) && xml` ask="subscribe"`;
  return xml`<item jid="${contact}" subscription="${subscription}"${ask}/>`;
}

const rosterQuery = (items: Xml[]) => xml`<query xmlns="jabber:iq:roster">${items}</query>`;

function pushRoster(user: string, contact: string) {
  const query = rosterQuery([rosterItem(user, contact)]);
  tell(user, xml`<iq type="set" id="push" from="${user}">${query}</iq>`);
}

/**
 * Without an address, presence is about the device itself. A "subscribe" is noted in the asker's
 * `asked`; the other's "subscribed" moves it to the asker's `follows`, and only if it was still
 * there, so nobody can be made a follower without having asked.
 */
export function handlePresence(device: Device, presence: Element) {
  const { user } = device;
  const other = bare(attribute(presence, 'to'));
  const type = attribute(presence, 'type');
  if (!other) return type === 'unavailable' ? goOffline(device) : comeOnline(device, presence);
  if (type === 'subscribe' && !accountOf(user).follows.has(other)) {
    accountOf(user).asked.add(other);
    pushRoster(user, other);
    tell(other, xml`<presence from="${user}" type="subscribe">${children(presence)}</presence>`);
  } else if (type === 'subscribed' && accountOf(other).asked.delete(user)) {
    accountOf(other).follows.add(user);
    pushRoster(user, other);
    pushRoster(other, user);
    tell(other, xml`<presence from="${user}" type="subscribed"/>`);
    // The new follower hasn't seen these devices yet, and would otherwise wait for their next
    // change.
    for (const own of onlineDevices(user)) tell(other, presenceOf(own));
  }
}

/** It waits for somebody who is away. */
export function deliverMessage(user: string, message: Xml) {
  if (onlineDevices(user).length > 0) tell(user, message);
  else accountOf(user).waiting.push(message);
}

export function answerRoster({ user }: Device) {
  const { follows, asked } = accountOf(user);
  const followers = [...chat.accounts.keys()].filter((other) => accountOf(other).follows.has(user));
  // A set, since somebody can be both followed and a follower but must be listed once.
  const contacts = new Set([...follows, ...asked, ...followers]);
  return rosterQuery([...contacts].map((contact) => rosterItem(user, contact)));
}

export function answerLastActivity({ user }: Device, _query: Element, other: string) {
  if (other !== user && !accountOf(user).follows.has(other)) {
    bounce('auth', 'subscription-required');
  }
  // Each device that leaves writes `lastSeen`, but it is read only when none is online, so it is
  // then the time of the last one. 2,500 milliseconds away become 2 seconds.
  const away = onlineDevices(other).length > 0 ? 0 : Date.now() - accountOf(other).lastSeen;
  return xml`<query xmlns="jabber:iq:last" seconds="${Math.floor(away / 1000)}"/>`;
}

export function storeVCard({ user }: Device, vCard: Element): undefined {
  accountOf(user).vCard = vCard;
}

/** The world's people have one before they have ever opened the app. */
export function answerVCard({ origin }: Device, _query: Element, user: string) {
  const { vCard } = accountOf(user);
  if (vCard) return xml`${vCard}`;
  const person = world.people.find((each) => jidOf(each) === user);
  // A relative avatar path becomes an address at the origin by which the asking device reaches the
  // platform.
  const url = person?.avatar && xml`<url>${new URL(person.avatar, origin).href}</url>`;
  return xml`<vCard xmlns="vcard-temp">${person && xml`<fn>${fullName(person)}</fn>`}${url}</vCard>`;
}

export function switchPush({ user }: Device, order: Element): undefined {
  const { pushTokens } = accountOf(user);
  const token = attribute(order, 'node');
  // Any other order switches push off: with a token for that one, without a token for all. It is
  // refused if there was nothing to remove.
  if (order.nodeName === 'enable') pushTokens.add(token);
  else if (token ? !pushTokens.delete(token) : pushTokens.size === 0) {
    bounce('cancel', 'item-not-found');
  } else if (!token) pushTokens.clear();
}
