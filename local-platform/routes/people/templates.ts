/*
 * Says which fields a profile has, with their types, defaults and visibility. Callers pass a place
 * and get the platform's fields from fieldsOf and the network's own from ownFieldsOf. Both return
 * the shared constants themselves, so a caller copies a field before putting a person's value in
 * it.
 */
import type { Organization, Sphere } from '../../world.ts';

export type Network = Organization | Sphere;

/** The profile for everybody, the one with personal details, or a network's. */
export type Place = 'PUBLIC' | 'ENHANCED' | Network;

export type Value = string | string[] | boolean | null;

export type Field = {
  external_id: string;
  type: string;
  /**
   * In a template this is the default, null if there is none; in a filled profile it is the
   * person's value.
   */
  value: Value;
  label?: string;
  available_values?: string[];
  visibility?: 'PUBLIC' | 'PRIVATE';
};

/**
 * Stored profiles and OWN_FIELDS both depend on this form, so changing it would cut them off from
 * their places. The prefix keeps organizations and spheres apart.
 */
export function keyOf(place: Place) {
  if (typeof place === 'string') return place;
  return 'id' in place ? `ORGANIZATION_${place.id}` : `SPHERE_${place.external_id}`;
}

const field = (external_id: string, type: string, more: Partial<Field> = {}): Field => ({
  external_id,
  type,
  value: null,
  ...more,
});

/**
 * Without `as const` the type would widen to string, which `visibility` does not accept.
 */
const PRIVATE = { visibility: 'PRIVATE' } as const;
const SECTORS = ['ad-agriculture', 'ad-education', 'ad-healthcare', 'ad-industry'];
const FACE = [field('AVATAR', 'picture', { value: '' }), field('BIO', 'textarea')];

const PUBLIC = [...FACE, field('PUBLISH_TRUNIES', 'yn', { value: '1' })];
/**
 * All but the last field start as PRIVATE. The last has no visibility, which hides it from other
 * viewers just as well until it is shared.
 */
const ENHANCED = [
  field('EXPOSE_EMAIL', 'checkbox', { value: '0', ...PRIVATE }),
  ...['MOBILE_PHONE', 'PHONE', 'ADDRESS', 'CITY'].map((id) => field(id, 'input', PRIVATE)),
  field('ACTIVITY_AREA', 'select', { available_values: SECTORS, ...PRIVATE }),
  field('PERSONAL_VIDEOCONFERENCE_LINK', 'text'),
];
const OF_ORGANIZATIONS = [...FACE, field('AUTHORIZE_MESSAGE_BEQUEST', 'yn', { value: '0' })];

/**
 * Any text other than PUBLIC means the enhanced profile, the only other one in the type. Spheres
 * have just the picture and the text.
 */
export function fieldsOf(place: Place): Field[] {
  if (typeof place === 'string') return place === 'PUBLIC' ? PUBLIC : ENHANCED;
  return 'id' in place ? OF_ORGANIZATIONS : FACE;
}

const own = (id: string, type: string, label: string, available_values?: string[]) =>
  field(id, type, { label, available_values });

/** Nivora asks for one field of every kind. Managers choose the ids: some look like paths. */
const OWN_FIELDS: Record<string, Field[]> = {
  ORGANIZATION_1: [
    own('poste.actuel', 'input', 'Poste'),
    own('matricule', 'text-readonly', 'Matricule'),
    own('courriel', 'email', 'Adresse professionnelle'),
    own('statut', 'select', 'Statut', ['Agent', 'Conjoint', 'Retraité, honoraire']),
    own('langues[0]', 'multiselect', 'Langues parlées', [
      'Français',
      'Portugais',
      'Wolof',
      'Anglais',
    ]),
    own('pays', 'list', 'Pays de résidence passés'),
    own('loisirs', 'list-suggest', 'Loisirs', ['Lecture', 'Vélo', 'Voile']),
    own('parrain', 'yn', 'Prêt à accueillir de nouveaux arrivants'),
    own('annuaire', 'checkbox', 'Figurer dans l’annuaire imprimé'),
    own('attestation', 'file', 'Attestation'),
  ],
  ORGANIZATION_2: [own('bench', 'input', 'Workbench'), own('craft', 'input', 'Craft')],
};

/**
 * A place without an entry, which includes the public and enhanced profiles, gives an empty list,
 * so that callers can map over it directly.
 */
export const ownFieldsOf = (place: Place) => OWN_FIELDS[keyOf(place)] ?? [];
