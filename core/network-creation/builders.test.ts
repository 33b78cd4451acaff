import {
  buildOrgSpheresFromSpheresCreation,
  buildOrgSpheresPicture,
  buildUsagesSelectChoices,
  getDefaultKind,
  getDefaultSpheresCreation,
  getKindIds,
} from './builders';

const t = (key: string) => key;
const types = {
  usages: ['B', 'DEFAULT', 'Z', 'A'].map((external_id) => ({ external_id })),
  sizes: ['SMALL', 'LARGE'],
};

test('usages are sorted by label, keep the platform’s numbers, and end with the catch-all', () => {
  const choices = buildUsagesSelectChoices(types, t).map(({ value, label }) => `${value} ${label}`);
  expect(choices).toEqual([
    '0 network-usage',
    '4 usage-a',
    '1 usage-b',
    '3 usage-z',
    '2 usage-default',
  ]);
});

test('stored choices are found again, and one that is gone starts at the placeholder', () => {
  const kind = getDefaultKind({ ...types, usageId: 'a', sizeId: 'HUGE' });
  expect(kind).toEqual({ usage: 4, size: 0 });
  expect(getKindIds(kind, types)).toEqual({ usageId: 'A', sizeId: undefined });
});

test('a sphere that is suggested without a colour starts in the brand’s', () => {
  const suggested_spheres = [{ name: 'a', color: '#AA0000' }, { name: 'b' }];
  const record = { usages: [{ external_id: 'CLUB', suggested_spheres }], usageId: 'CLUB' };
  const colors = getDefaultSpheresCreation(record, '#E7101D', t).map(({ icon }) => icon.color);
  expect(colors).toEqual(['#e7101d', '#aa0000', '#e7101d']);
});

test('unnamed rows are dropped, and pictures follow the names of the created spheres', () => {
  const source = { path: 'copy', filename: 'a.png', mime: 'image/png', size: 1 };
  const specs = buildOrgSpheresFromSpheresCreation([
    { icon: { color: '#111111' }, input: 'All', suggestion: '' },
    { icon: { color: '#222222', source }, input: ' ', suggestion: '' },
    { icon: { color: '#333333', source }, input: 'Sport ', suggestion: '' },
  ]);
  expect(specs).toEqual([
    { name: 'All', color: '#111111', global: true },
    { name: 'Sport', color: '#333333', source },
  ]);
  const spheres = ['Sport', 'All'].map((name) => ({ name, external_id: `id-${name}` }));
  expect(buildOrgSpheresPicture({ id: 1, spheres }, specs)).toEqual([
    { ...source, external_id: 'id-Sport' },
  ]);
});
