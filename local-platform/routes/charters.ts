/*
 * Serves the charters of spheres and organizations and records who accepted them. The routes share
 * one list: accepting adds a login to a charter's acceptedBy, and from then on /notice/me leaves
 * that charter out for this person.
 */
import { type Routes, refuse } from '../call.ts';
import { findOrganization, findSphere, type Person, seeded } from '../world.ts';

type Charter = {
  id: number;
  entity_type: 'sphere' | 'organization';
  /**
   * The id of a sphere or an organization, to be read together with entity_type. The id above is
   * the charter's own, and the one that /charter/accept expects.
   */
  entity_id: string;
  content: string;
  /** For readers of French. */
  translation?: string;
  acceptedBy: string[];
};

const WORKSHOP_RULES = `# House rules

Welcome to **Harbour Makers**. Everybody here learned from somebody, so:

- wear goggles at every machine;
- put each tool back where its outline is;
- ask before you use wood with a name on it;
- sweep for five minutes before you leave.

Something broke? It happens. Write it on the board, so that nobody finds out with their hands.`;

const WORKSHOP_RULES_IN_FRENCH = `# Règles de la maison

Bienvenue chez **Harbour Makers**. Ici, chacun a appris de quelqu’un, alors :

- portez des lunettes à chaque machine ;
- rangez chaque outil là où sa silhouette est dessinée ;
- demandez avant de prendre du bois qui porte un nom ;
- balayez cinq minutes avant de partir.

Quelque chose a cassé ? Cela arrive. Notez-le au tableau, pour que personne ne le découvre avec ses doigts.`;

const BICYCLE_RULES = `# Prêt de vélos

Un vélo emprunté revient **propre, gonflé et à l’heure**. Le casque est compris.`;

const DAKAR_RULES = `# Teranga

Chaque famille qui arrive est **attendue à l’aéroport** par une famille qui est déjà là.`;

/**
 * The list is built inside the function, so each run of it starts with new acceptedBy arrays.
 */
const charters = seeded(() => ({
  list: [
    {
      id: 1,
      entity_type: 'organization',
      entity_id: '2',
      content: WORKSHOP_RULES,
      translation: WORKSHOP_RULES_IN_FRENCH,
      acceptedBy: ['sam', 'tom'],
    },
    {
      id: 2,
      entity_type: 'sphere',
      entity_id: '1-velo-pour-tous',
      content: BICYCLE_RULES,
      acceptedBy: ['mina', 'tom', 'paul'],
    },
    {
      id: 3,
      entity_type: 'organization',
      entity_id: '13',
      content: DAKAR_RULES,
      acceptedBy: ['emil'],
    },
  ] as Charter[],
}));

/**
 * Membership is looked up at the time of the request and not kept with the charter.
 */
const isMember = ({ entity_type, entity_id }: Charter, { login }: Person) =>
  (entity_type === 'sphere' ? findSphere(entity_id) : findOrganization(entity_id)).members.includes(
    login,
  );

function read(type: Charter['entity_type'], id: string | undefined, { language }: Person) {
  // Ids are compared as strings, so an organization's number is written '2', the way it stands in
  // the path.
  const found = charters.list.find((each) => each.entity_type === type && each.entity_id === id);
  if (!found) return refuse('error-doesnt-exist');
  const { content, translation } = found;
  // The original text goes out in both cases. A reader of French gets the translation beside it,
  // if there is one; the charters already written in French have none.
  return language === 'french' && translation
    ? { content, translation: { content: translation } }
    : { content };
}

export const charterRoutes: Routes = {
  'GET /notice/me': ({ me }) =>
    charters.list
      .filter((charter) => isMember(charter, me) && !charter.acceptedBy.includes(me.login))
      .map(({ id, entity_id, entity_type }) => ({ id, type: 'charter', entity_id, entity_type })),

  'GET /spheres/:id/charters': ({ me, params }) => read('sphere', params.id, me),
  'GET /organizations/:id/charters': ({ me, params }) => read('organization', params.id, me),

  'POST /charter/accept': ({ me, body }) => {
    // The comparison is strict, so the id in the body has to be a number. An unknown one is
    // refused before any login is added.
    const charter = charters.list.find(({ id }) => id === (body as { id: number }).id);
    (charter ?? refuse('error-doesnt-exist')).acceptedBy.push(me.login);
  },
};
