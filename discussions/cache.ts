import type { Logger } from './logger';
import type { AvatarData, Discussion, Participant } from './types';
import { getBareJidFromJid } from './xmpp/jid';

export type RosterContact = { jid: string; ask?: string; subscription?: string };

export type PublicVCard = {
  jid: string;
  fn?: string;
  nickname?: string;
  /** The avatar's address. */
  url?: string;
  photo?: { type?: string; binval?: string };
  n?: { family?: string; given?: string };
};

type Records = {
  avatar: AvatarData;
  contact: RosterContact;
  vcard: PublicVCard;
  participant: Participant;
  discussion: Pick<Discussion, 'id' | 'name'>;
};
type CacheEntity = keyof Records;
type Tables = { [Entity in CacheEntity]: Map<string, { value: Records[Entity]; updated: number }> };

const participantKey = ({ discussionId, id }: Participant) => `${discussionId}:${id}`;

/** What the server has said so far. It outlives sessions, and ends with the client. */
export class ClientCache {
  static readonly TTL = 30 * 60_000;

  private readonly logger: Logger;
  private readonly tables: Tables = {
    avatar: new Map(),
    contact: new Map(),
    vcard: new Map(),
    participant: new Map(),
    discussion: new Map(),
  };

  static create(logger: Logger) {
    return new ClientCache(logger);
  }

  private constructor(logger: Logger) {
    this.logger = logger;
  }

  private set<Entity extends CacheEntity>(entity: Entity, key: string, value: Records[Entity]) {
    if (!key) return;
    this.logger.debug('cache', entity, key, value);
    this.tables[entity].set(key, { value: { ...value }, updated: Date.now() });
  }

  get<Entity extends CacheEntity>(entity: Entity, key: string): Records[Entity] | null {
    const entry = this.tables[entity].get(key);
    return entry ? { ...entry.value } : null;
  }

  setAvatar(avatar: AvatarData) {
    this.set('avatar', avatar.hash ?? '', avatar);
  }

  setContact(contact: RosterContact) {
    const jid = getBareJidFromJid(contact.jid);
    this.set('contact', jid, { ...contact, jid });
  }

  setVCard(vCard: PublicVCard) {
    this.set('vcard', getBareJidFromJid(vCard.jid), vCard);
  }

  getVCard(jid: string) {
    return this.get('vcard', getBareJidFromJid(jid));
  }

  /** True also for a vCard that was never stored. */
  isVCardExpired(jid: string) {
    const entry = this.tables.vcard.get(getBareJidFromJid(jid));
    return !entry || Date.now() > entry.updated + ClientCache.TTL;
  }

  addParticipant(participant: Participant) {
    this.set('participant', participantKey(participant), participant);
  }

  setParticipants(participants: Participant[]) {
    for (const participant of participants) this.addParticipant(participant);
  }

  removeParticipant(participant: Participant) {
    this.tables.participant.delete(participantKey(participant));
  }

  getParticipants(discussionId: string): Participant[] {
    return [...this.tables.participant.values()]
      .filter(({ value }) => value.discussionId === discussionId)
      .map(({ value }) => ({ ...value }));
  }

  setDiscussion(discussion: Records['discussion']) {
    this.set('discussion', discussion.id, discussion);
  }

  unsetDiscussion(id: string) {
    this.tables.discussion.delete(id);
  }

  discussionExists(id: string) {
    return this.tables.discussion.has(id);
  }
}
