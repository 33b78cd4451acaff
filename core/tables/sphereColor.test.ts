import { getColorSelector, type SphereSource } from './sphereColor';
import type { SpheresState } from './spheres';

const spheres = {
  byId: {
    dark: { color_hexa: '#123456', color_hexa_darken: '#000000' },
    light: { color_hexa: '#ffffee', color_hexa_darken: '#888800', color_hexa_ligth: true },
  },
} as unknown as SpheresState;

test.each<[SphereSource, string | null]>([
  [{ externalId: 'dark' }, '#123456'],
  [{ externalId: 'light' }, '#888800'],
  [{ event: { sphere_external_id: 'dark' } }, '#123456'],
  [{ route: { params: { externalId: 'dark' } } }, '#123456'],
  [{ externalId: 'light', route: { params: { externalId: 'dark' } } }, '#888800'],
  [{ externalId: 'unknown' }, null],
  [{}, null],
])('%j', (source, color) => {
  expect(getColorSelector({ spheres }, source)).toBe(color);
});
