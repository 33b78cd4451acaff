/*
 * Serves the file boxes of spheres: folders, files and links. `BOXES` describes them as nested
 * seeds, which `seedEntries` flattens into one list where `parent_id` holds the tree together.
 * Reads by id go through `findEntry`, which checks the entry's type, the reader's access to its
 * sphere and any restriction on the way down to it. Uploads add to the same list, so they show up
 * in later reads.
 */
import { type Routes, refuse } from '../call.ts';
import { type Person, type Sphere, seeded } from '../world.ts';
import { findReadable } from './spheres.ts';

const FOLDER = 1;
const FILE = 2;
const INTERNAL_LINK = 4;
const EXTERNAL_LINK = 5;

type Entry = {
  id: number;
  sphere: string;
  parent_id: number | null;
  type: number;
  name: string;
  ext: string;
  url: string;
  /** Only the sphere's administrators open it. */
  isRestricted?: boolean;
  /**
   * Sent along with the entry itself, while folders beneath it learn of it through
   * `hasLockedParents`.
   */
  is_locked?: boolean;
};

/**
 * `inside` exists only while seeding and is stripped before the entry is stored.
 */
type Seed = Partial<Entry> & { name: string; inside?: Seed[] };

const folder = (name: string, inside: Seed[], more?: Partial<Entry>): Seed => ({
  name,
  type: FOLDER,
  inside,
  ...more,
});
/**
 * `way` becomes a segment of the address: `file('Visite du port', 'mp4')` gives
 * `/file/whole/Visite%20du%20port.mp4`. The type is left out because `place` falls back to FILE.
 */
const file = (name: string, ext: string, way = 'whole', more?: Partial<Entry>): Seed => ({
  name,
  ext,
  url: `/file/${way}/${encodeURIComponent(ext ? `${name}.${ext}` : name)}`,
  ...more,
});
const link = (name: string, url: string, ext = ''): Seed => ({
  name,
  ext,
  url,
  type: INTERNAL_LINK,
});

/**
 * Files with an id of their own can be named by a link, as 'Le bail type' does with 7001. The
 * others get theirs by position, so inserting a seed shifts the ids after it.
 */
const BOXES: Record<string, Seed[]> = {
  logement: [
    folder('Baux et contrats', [
      folder('Brouillons', []),
      file('Bail type à Lisbonne', 'pdf', 'whole', { id: 7001 }),
      file('État des lieux', 'docx', 'parts'),
    ]),
    folder('Conseil des habitants', [file('Procès-verbal', 'pdf', 'whole', { id: 7002 })], {
      isRestricted: true,
    }),
    folder(
      'Archives',
      Array.from({ length: 2000 }, (_, index) => file(`Quittance ${index + 1}`, 'pdf', 'slow')),
      { is_locked: true },
    ),
    file('Guide du déménagement', 'pdf', 'whole', { id: 7003 }),
    file('Inventaire des cartons, pièce par pièce, avec leur poids', 'XLSX', 'parts'),
    file('Plans des quartiers', 'pdf', 'slow'),
    file('Photos de la résidence', 'zip', 'huge'),
    file('Ancien règlement', 'pdf', 'refused'),
    file('Visite du port', 'mp4'),
    link('Le bail type', '/sphere/box/logement/7001', 'pdf'),
    link('Un dossier d’une autre box', '/sphere/box/ecoles/1'),
    link('Préparer son départ', '/org/article/302'),
    link('Le mot d’accueil', '/sphere/accueil/message/1013'),
    { name: 'Lisbonne en un jour', type: EXTERNAL_LINK, url: 'https://example.org/lisbonne' },
  ],
  ecoles: [
    folder('Sorties scolaires', [file('Autorisation de sortie', 'pdf')]),
    file('Calendrier scolaire', 'pdf'),
    file('Spectacle de Noël', 'mp4'),
  ],
  'club-de-lecture': [
    file('Livres de l’année', 'txt'),
    link('Questions fréquentes', '/org/article/303'),
  ],
};

function seedEntries(): Entry[] {
  let lastId = 10_000;
  const place = (seeds: Seed[], sphere: string, parent_id: number | null): Entry[] =>
    seeds.flatMap(({ inside = [], ...seed }) => {
      // `seed` comes last so that its own id and type win. The counter moves on regardless: in the
      // first folder, numbered 10001, 'Brouillons' gets 10002, the lease keeps 7001 and the next
      // file gets 10004.
      const entry = { id: ++lastId, sphere, parent_id, type: FILE, ext: '', url: '', ...seed };
      return [entry, ...place(inside, sphere, entry.id)];
    });
  return Object.entries(BOXES).flatMap(([sphere, seeds]) => place(seeds, sphere, null));
}

const boxes = seeded(() => ({ entries: seedEntries() }));

/**
 * A null parent stands for the top of the box.
 */
const childrenOf = (sphere: string, parent: number | null) =>
  boxes.entries.filter((entry) => entry.sphere === sphere && entry.parent_id === parent);

/**
 * Climbs by recursion and lists the outermost folder first, the order a breadcrumb needs. An entry
 * at the top has none.
 */
function parentsOf({ parent_id }: Entry): Entry[] {
  const parent = parent_id && boxes.entries.find(({ id }) => id === parent_id);
  return parent ? [...parentsOf(parent), parent] : [];
}

/**
 * The sphere is dropped from what is sent. Folders also get a short list of their direct children
 * and what their ancestors imply.
 */
function entryRecord(entry: Entry) {
  const { sphere, ...record } = entry;
  if (entry.type !== FOLDER) return record;
  const parents = parentsOf(entry);
  return {
    ...record,
    childs: childrenOf(sphere, entry.id).map(({ id, type, name }) => ({ id, type, name })),
    hasLockedParents: parents.some(({ is_locked }) => is_locked),
    breadcrumb: parents.map(({ id, name }) => ({ id, name })),
  };
}

/**
 * A restriction covers everything below it: 'Procès-verbal' has no mark of its own, but is closed
 * through its folder to those who aren't administrators of the sphere.
 */
const isClosed = (entry: Entry, { admins }: Sphere, me: Person) =>
  !admins.includes(me.login) &&
  [...parentsOf(entry), entry].some(({ isRestricted }) => isRestricted);

/** The files of a sphere's box that a person may open, in whatever folder. */
export const filesOf = (sphere: Sphere, me: Person) =>
  boxes.entries.filter(
    (entry) =>
      entry.sphere === sphere.external_id && entry.type === FILE && !isClosed(entry, sphere, me),
  );

function findEntry(id: unknown, type: number, me: Person): Entry {
  // The type has to match as well, so a folder's id asked for as a file counts as not existing.
  const entry =
    boxes.entries.find((each) => each.id === Number(id) && each.type === type) ??
    refuse('error-doesnt-exist');
  return isClosed(entry, findReadable(entry.sphere, me), me)
    ? refuse('error-no-permission')
    : entry;
}

export const boxRoutes: Routes = {
  'GET /spheres/:id/boxresources': ({ me, params }) => ({
    children: childrenOf(findReadable(params.id ?? '', me).external_id, null).map(entryRecord),
  }),
  'GET /boxresources/:id/children': ({ me, params }) => {
    const current = findEntry(params.id, FOLDER, me);
    return {
      current: entryRecord(current),
      children: childrenOf(current.sphere, current.id).map(entryRecord),
    };
  },
  'GET /boxresources/:id': ({ me, params }) => ({ url: findEntry(params.id, FILE, me).url }),
  'POST /spheres/:id/boxresources': ({ me, params, body }) => {
    const { name, ext, url, parent_id, cloudfile_id } = body as Entry & { cloudfile_id: unknown };
    const sphere = findReadable(params.id ?? '', me).external_id;
    // `cloudfile_id` must be there as a string, but it isn't kept in the entry.
    if (typeof cloudfile_id !== 'string' || !name) refuse('error-arg-missing');
    // Null puts the file at the top. Otherwise the parent must be a folder that the person may
    // open, in this same sphere. An absent `parent_id` isn't null, so it is looked up and refused.
    if (parent_id !== null && findEntry(parent_id, FOLDER, me).sphere !== sphere) {
      refuse('error-no-permission');
    }
    // Taken over the entries of every sphere, because `findEntry` looks an id up without knowing
    // the sphere.
    const id = Math.max(...boxes.entries.map((entry) => entry.id)) + 1;
    const entry = { id, sphere, parent_id, type: FILE, name, ext, url };
    boxes.entries.push(entry);
    return entryRecord(entry);
  },
};
