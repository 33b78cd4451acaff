/*
 * Lists the widgets that a page asks for and answers the separate requests of home articles and
 * sphere directories. A directory opens with the first three spheres of each family; GET
 * /family/spheres then brings the next ones. Both build the families anew with familiesOf, so a
 * family's id stays valid only while the order of families does.
 */
import { type Routes, refuse } from '../../call.ts';
import { type Sphere, world } from '../../world.ts';
import { WIDGETS } from './widgetSeed.ts';

const PER_PAGE = 3;
const NO_FAMILY = 'NO_FAMILY';

/**
 * Keyed by a sphere's `kind`. A sphere without one is reported as PRIVATE.
 */
const TYPES = {
  communication: 'COMMUNICATION',
  is_public: 'PUBLIC',
  is_global: 'GLOBAL',
  open: 'OPEN',
  is_open_to_visitors: 'ALLOW_VISITORS',
};

const directoryRecord = ({ external_id, name, color, kind, members, hasPicture }: Sphere) => ({
  external_id,
  name,
  image: hasPicture ? `/pictures/spheres/${external_id}.png` : '',
  color_theme: { hexa: color },
  type: kind ? TYPES[kind] : 'PRIVATE',
  nb_members: members.length,
  is_open_to_visitors: kind === 'is_open_to_visitors',
  is_bookmarked: false,
  communication: kind === 'communication',
});

/** An organization's spheres by family; those without one come last, and have no id. */
function familiesOf(org: number) {
  const spheres = world.spheres.filter((sphere) => sphere.org === org);
  // The empty array drops spheres without a family, and the Set keeps each name once, in order of
  // first appearance. The closing undefined is added even if every sphere has a family, so that
  // last group can be empty.
  const names = [...new Set(spheres.flatMap(({ family }) => family ?? [])), undefined];
  // For organization 1 the first family gets id 10 and the second 11. The nameless group keeps an
  // undefined id.
  return names.map((name, i) => ({
    id: name && org * 10 + i,
    name,
    type: name ? 'FAMILY' : NO_FAMILY,
    spheres: spheres.filter(({ family }) => family === name).map(directoryRecord),
  }));
}

/**
 * A missing or non-numeric id becomes NaN, which equals no widget's id, and is refused.
 */
const findWidget = (id?: string) =>
  WIDGETS.find((widget) => widget.id === Number(id)) ?? refuse('error-doesnt-exist');

export const widgetRoutes: Routes = {
  'GET /v1.1/widget/get': ({ query }) => {
    // A key may come once or several times, so its value is made a flat list and compared as text.
    // A missing key matches nothing.
    const asked = (key: string, value: unknown) => [query[key]].flat().includes(String(value));
    // The map comes first because the filter needs the `page` it derives.
    return WIDGETS.map(({ id, org, sphere, type, data }) => ({
      id,
      type,
      data,
      sphere,
      org_id: org,
      page: sphere ? 'sphere' : 'org',
      position: 'leftcolumn',
    })).filter(
      ({ org_id, sphere, page }) =>
        asked('org_ids', org_id) && asked('page', page) && (!sphere || asked('sphere_ids', sphere)),
    );
  },

  'GET /widgets/:id/home_article': ({ params }) => findWidget(params.id).content,

  'GET /widgets/:id/sphere_directory': ({ params }) => ({
    data: familiesOf(findWidget(params.id).org).map(({ spheres, ...family }) => ({
      ...family,
      total: spheres.length,
      list: spheres.slice(0, PER_PAGE).map(({ image, ...sphere }) => ({ ...sphere, logo: image })),
    })),
  }),

  'GET /family/spheres': ({ query }) => {
    // The group without an id is asked for as NO_FAMILY.
    const { spheres } =
      familiesOf(Number(query.org_id)).find(({ id }) => String(id ?? NO_FAMILY) === query.id) ??
      refuse('error-doesnt-exist');
    // Starts after the last sphere the caller has: found at index 2, the next page begins at 3. If
    // none is given or it isn't found, -1 + 1 starts from the first.
    const start =
      spheres.findIndex(({ external_id }) => external_id === query.last_external_id) + 1;
    return {
      spheres: spheres.slice(start, start + PER_PAGE),
      pagination: { total: spheres.length },
    };
  },
};
