/*
 * Puts together what one person sees of another, for a network's profile or else the public one.
 * Personal details come from the enhanced profile whichever network is asked for, and pass only if
 * their visibility lets this viewer see them.
 */
import type { Person } from '../../world.ts';
import { badgesOf } from './badges.ts';
import { valuesOf } from './stored.ts';
import type { Field, Network } from './templates.ts';

const DETAILS = {
  MOBILE_PHONE: 'mobilphone',
  PHONE: 'phone',
  ADDRESS: 'address',
  CITY: 'city',
  ACTIVITY_AREA: 'industry',
};
const TRUNIES_OF_A_BADGE = 120;

const valueIn = (fields: Field[], id: string) =>
  fields.find(({ external_id }) => external_id === id)?.value;

/** The platform writes an empty record as an empty list. */
const toRecord = (entries: unknown[][]) => (entries.length > 0 ? Object.fromEntries(entries) : []);

/** What a viewer sees of the profiles that a person has filled in. */
export function shownOf(person: Person, viewer: Person, network?: Network) {
  const { fields, own } = valuesOf(person, network ?? 'PUBLIC');
  // The owner is recognized by identity, so both arguments have to be the same object and not
  // equal copies.
  const visible = valuesOf(person, 'ENHANCED').fields.filter(
    ({ visibility }) => person === viewer || visibility === 'PUBLIC',
  );
  // The address needs EXPOSE_EMAIL to be both visible to the viewer and `1`. Otherwise its entry
  // is false and the filter drops it, along with empty and null values.
  const details = [
    ['email', valueIn(visible, 'EXPOSE_EMAIL') === '1' && person.email],
    ...Object.entries(DETAILS).map(([id, name]) => [name, valueIn(visible, id)]),
  ].filter(([, value]) => value);
  // The template's default is `1`, so the number shows until the person turns it off: 7 badges
  // give 7 × 120 = 840.
  const showsTrunies = valueIn(valuesOf(person, 'PUBLIC').fields, 'PUBLISH_TRUNIES') === '1';
  // Picture and text fall back with `||`, so an emptied value in the profile also yields the
  // person's own.
  return {
    avatar: valueIn(fields, 'AVATAR') || person.avatar,
    bio: valueIn(fields, 'BIO') || person.bio,
    improved: toRecord(details),
    profile_detail_show: details.length > 0,
    custom_fields: toRecord(
      own
        .filter(({ value }) => value)
        .map(({ external_id, type, label, value }) => [external_id, { type, name: label, value }]),
    ),
    nb_trunies: showsTrunies ? badgesOf(person.login).length * TRUNIES_OF_A_BADGE : 0,
  };
}
