/*
 * Stores what people have filled in and lays it over the templates. A record is found by its login
 * and the key of its place. ensureStored creates a missing record before a write, whereas valuesOf
 * reads without storing anything, so the presence of a record shows that the profile exists. The
 * values written for a field stay raw here; defaults and visibility are added on reading.
 */
import { type Person, seeded } from '../../world.ts';
import { type Field, fieldsOf, keyOf, ownFieldsOf, type Place, type Value } from './templates.ts';

/** What a person has filled in of one profile. */
type Stored = {
  login: string;
  /**
   * The form that keyOf gives, such as `ENHANCED`, `ORGANIZATION_1` or `SPHERE_club-de-lecture`.
   */
  key: string;
  values: Record<string, Value>;
  /** The fields that are visible to everybody. */
  shared: string[];
  /**
   * Values of the fields that a network defines itself, kept apart so that an id chosen there
   * cannot collide with one in `values`.
   */
  own: Record<string, Value>;
};

/**
 * Builds new lists and records on each call, so no two profiles share them. A member given in
 * `more` replaces the empty one entirely.
 */
const filled = (login: string, key: string, more: Partial<Stored> = {}): Stored => ({
  login,
  key,
  values: {},
  shared: [],
  own: {},
  ...more,
});

/**
 * Shares each value it is given: `EXPOSE_EMAIL` and `PHONE` as values make a `shared` list of the
 * same two ids.
 */
const sharedDetails = (login: string, values: Stored['values']) =>
  filled(login, 'ENHANCED', { values, shared: Object.keys(values) });

const LONG_BIO = [
  'Photographe le week-end, **diplomate** la semaine. Douze ans entre Accra, Lisbonne et Montréal.',
  'Je prête volontiers un boîtier et deux objectifs à qui veut essayer, et j’emmène chaque premier dimanche du mois un petit groupe marcher dans un quartier que nous ne connaissons pas encore.',
  'Mes sujets : les ports, les marchés à l’aube, les mains au travail. Mes tirages sont dans le couloir du deuxième étage ; @ines en a choisi l’ordre.',
  'Je cherche toujours un agrandisseur en bon état, et quelqu’un qui sache réparer un obturateur à rideaux.',
].join('\n\n');

/**
 * An entry without values, like the one for the reading club, still counts as an existing profile.
 * Ids such as `langues[0]` are plain keys and are not taken apart.
 */
export const profiles = seeded(() => ({
  stored: [
    filled('lea', 'ENHANCED', {
      values: { CITY: 'Lisbonne', MOBILE_PHONE: '+351 910 000 128' },
      shared: ['CITY'],
    }),
    filled('lea', 'SPHERE_club-de-lecture'),
    filled('lea', 'ORGANIZATION_1', {
      own: {
        'poste.actuel': 'Conseillère culturelle',
        matricule: 'N-20417',
        courriel: 'lea.moreau@nivora.test',
        'langues[0]': ['Français', 'Portugais'],
        pays: 'Maroc,Japon',
        parrain: '0',
        annuaire: '1',
        attestation: '/file/whole/Attestation.pdf',
      },
    }),
    sharedDetails('ines', {
      EXPOSE_EMAIL: '1',
      MOBILE_PHONE: '+221 77 000 12 34',
      PHONE: '+221 33 000 45 67',
      ADDRESS: '12, rue des Manguiers',
      CITY: 'Dakar',
      ACTIVITY_AREA: 'ad-education',
    }),
    filled('ines', 'ORGANIZATION_1', {
      own: {
        'poste.actuel': 'CM1 et CM2, salle des Flamboyants',
        'langues[0]': ['Français', 'Wolof', 'Portugais'],
        parrain: '1',
        attestation: '/file/whole/Attestation.pdf',
      },
    }),
    sharedDetails('lucie', { EXPOSE_EMAIL: '1', PHONE: '+351 910 000 145' }),
    filled('kofi', 'ORGANIZATION_1', { values: { BIO: LONG_BIO } }),
  ],
}));

/**
 * Returns the stored record itself, so a caller that changes it changes the store.
 */
export const findStored = ({ login }: Person, place: Place) =>
  profiles.stored.find((each) => each.login === login && each.key === keyOf(place));

export function ensureStored(person: Person, place: Place) {
  const stored = findStored(person, place) ?? filled(person.login, keyOf(place));
  // Only a record made on the line above is missing from the list; one that was found is not added
  // twice.
  if (!profiles.stored.includes(stored)) profiles.stored.push(stored);
  return stored;
}

/** A profile's fields with the person's values. The public picture and text are the person's own. */
export function valuesOf(person: Person, place: Place): { fields: Field[]; own: Field[] } {
  // For a profile never saved, an empty record is read here and not stored, so looking at a
  // profile does not create it.
  const { values, shared, own } = findStored(person, place) ?? filled(person.login, '');
  // Later entries win: a BIO saved for an organization hides the person's own there, and without
  // one the person's own shows.
  const all: Stored['values'] = { AVATAR: person.avatar, BIO: person.bio, ...values };
  // The fields are copied because the templates are shared by everybody. With `??` an empty text
  // or `0` counts as filled in, and only null or a missing value gives the default. When CITY is
  // shared and MOBILE_PHONE is not, the first turns PUBLIC and the second stays PRIVATE.
  return {
    fields: fieldsOf(place).map((field) => ({
      ...field,
      value: all[field.external_id] ?? field.value,
      ...(shared.includes(field.external_id) && { visibility: 'PUBLIC' }),
    })),
    own: ownFieldsOf(place).map((field) => ({ ...field, value: own[field.external_id] ?? null })),
  };
}
