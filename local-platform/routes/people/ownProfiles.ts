/*
 * Lets a person read, change and delete their own profiles: the public one, the one with personal
 * details and one for each network. The handlers refuse a path whose login is not the caller's.
 * placeOf turns the path into a place, the templates say which fields it has, the store supplies
 * the values, and `record` wraps both data and templates in the same shape.
 */
import { type Call, type Routes, refuse } from '../../call.ts';
import { addOnce, findOrganization, findSphere, type Person, remove, world } from '../../world.ts';
import { ensureStored, findStored, profiles, valuesOf } from './stored.ts';
import {
  type Field,
  fieldsOf,
  type Network,
  ownFieldsOf,
  type Place,
  type Value,
} from './templates.ts';

/**
 * The fields that a network defines itself are nested in one extra item, CUSTOM, which is left out
 * when there are none. An organization is told from a sphere by its `id`.
 */
function record(place: Place, fields: object[], own: object[], customType?: string) {
  const items = own.length
    ? [...fields, { external_id: 'CUSTOM', type: customType, value: own }]
    : fields;
  if (typeof place === 'string') return { type: place, entity: null, items };
  const { name, description, color } = place;
  const entity = { name, description, color_theme: { hexa: color } };
  return 'id' in place
    ? { type: 'ORGANIZATION', entity: { id: place.id, ...entity }, items }
    : { type: 'SPHERE', entity: { external_id: place.external_id, ...entity }, items };
}

/** The data of a profile has values alone; its template says what kind of field each is. */
function dataOf(me: Person, place: Place) {
  const { fields, own } = valuesOf(me, place);
  const bare = ({ external_id, value, visibility }: Field) => ({ external_id, value, visibility });
  return record(place, fields.map(bare), own.map(bare));
}

export function readOwn(me: Person, network: Network) {
  // Without this test a profile that was never saved would be answered with default values, as if
  // it existed.
  if (!findStored(me, network)) refuse('error-doesnt-exist');
  return { data: dataOf(me, network) };
}

/**
 * The named kinds come first, then an organization, then a sphere, since a route sets only one of
 * these parameters. A network's profile is open to its members alone.
 */
function placeOf({ me, params }: Call): Place {
  if (params.login !== me.login) refuse('error-no-permission');
  if (params.kind === 'public') return 'PUBLIC';
  if (params.kind === 'enhanced') return 'ENHANCED';
  const network = params.organization
    ? findOrganization(params.organization)
    : findSphere(params.sphere ?? '');
  return network.members.includes(me.login) ? network : refuse('error-no-permission');
}

type Sent = Value | { value: Value; visibility: string } | { uri: '' };

/** A single choice comes as a list of one, a removed file as a record without an address. */
function toValue(sent: Sent, { type }: Field): Value {
  // For a `select`, `['Agent']` becomes `Agent` and an empty list an empty text; other types keep
  // their list.
  if (Array.isArray(sent)) return type === 'select' ? (sent[0] ?? '') : sent;
  // The type of null is also `object`, so it has to leave here, before `in` would throw on it.
  if (typeof sent !== 'object' || sent === null) return sent;
  return 'value' in sent ? toValue(sent.value, { type } as Field) : '';
}

function save(call: Call) {
  const { me, body } = call;
  const place = placeOf(call);
  // The place is settled first, so a refused call leaves no empty profile behind.
  const stored = ensureStored(me, place);
  // CUSTOM is a JSON text that holds the network's own fields; the other items are keyed by field
  // id.
  const { CUSTOM = '{}', ...items } = (body as { items: Record<string, Sent> }).items;

  for (const field of fieldsOf(place)) {
    const id = field.external_id;
    const sent = items[id];
    // A field that was not sent keeps its value. That differs from null, which is stored and makes
    // a later read fall back to the template's default.
    if (sent === undefined) continue;
    const value = toValue(sent, field);
    // These two belong to the person and not to the stored profile; valuesOf reads them back from
    // there.
    if (place === 'PUBLIC' && id === 'AVATAR') me.avatar = String(value);
    else if (place === 'PUBLIC' && id === 'BIO') me.bio = String(value);
    else stored.values[id] = value;
    // A plain text has no `visibility`, and null is replaced first because it cannot be taken
    // apart. Without a visibility, the list of shared fields stays as it was.
    const { visibility } = (sent ?? {}) as { visibility?: string };
    if (visibility) (visibility === 'PUBLIC' ? addOnce : remove)(stored.shared, id);
  }

  // A first save sends a list of records with one field each.
  const own: Record<string, Sent> = Object.assign({}, ...[JSON.parse(String(CUSTOM))].flat());
  // By now both forms have become one record: `[{"bench":"a"},{"craft":"b"}]` and
  // `{"bench":"a","craft":"b"}` give the same. Ids that the template does not know are ignored.
  for (const field of ownFieldsOf(place)) {
    const sent = own[field.external_id];
    if (sent !== undefined) stored.own[field.external_id] = toValue(sent, field);
  }
  return { data: dataOf(me, place) };
}

function template(call: Call) {
  const place = placeOf(call);
  return { data: record(place, fieldsOf(place), ownFieldsOf(place), 'list') };
}

/**
 * Takes away the whole stored record, so the network drops out of the list of profiles until the
 * next save.
 */
function drop(call: Call) {
  remove(profiles.stored, findStored(call.me, placeOf(call)) ?? refuse('error-doesnt-exist'));
}

export const ownProfileRoutes: Routes = {
  'GET /persons/:login/profiles': ({ me, params, query }) => {
    if (params.login !== me.login) refuse('error-no-permission');
    // A network appears once something is stored for it, while the public and the enhanced profile
    // are listed even when untouched.
    const networks = [...world.organizations, ...world.spheres].filter((each) =>
      findStored(me, each),
    );
    const places: Place[] = ['PUBLIC', 'ENHANCED', ...networks];
    const types = query.type as string[] | undefined;
    const all = places.map((place) => dataOf(me, place));
    return { data: all.filter(({ type }) => types?.includes(type) ?? true) };
  },

  'GET /persons/:login/profiles/:kind/templates': template,
  'GET /persons/:login/organizations/:organization/profile_templates': template,
  'GET /persons/:login/spheres/:sphere/profile_templates': template,

  'PUT /persons/:login/profiles/:kind': save,
  'PUT /persons/:login/organizations/:organization/profiles': save,
  'PUT /persons/:login/spheres/:sphere/profiles': save,

  'DELETE /persons/:login/organizations/:organization/profiles': drop,
  'DELETE /persons/:login/spheres/:sphere/profiles': drop,
};
