/*
 * Checks how stored profile items become form values and how edits become what a save sends. One
 * list of items serves all the tests: first read into fields, then saved as an update, then saved
 * as a new profile.
 */
import type { ProfileItem } from '../../../tables/profileItems';
import { type FormValue, getDirtyItemValues, getItemValues, getTemplateData } from './formValues';

/**
 * CITY stands both on the platform's level and inside CUSTOM, which proves that the prefixed name,
 * CUSTOM CITY, keeps the two apart.
 */
const items: ProfileItem[] = [
  { external_id: 'AVATAR', type: 'picture', value: '/me.png' },
  { external_id: 'BIO', type: 'textarea' },
  { external_id: 'PUBLISH_TRUNIES', type: 'yn', value: '0' },
  { external_id: 'CITY', type: 'input', value: 'Lyon', visibility: 'PUBLIC' },
  { external_id: 'PHONE', type: 'input', value: null, visibility: 'PRIVATE' },
  { external_id: 'ACTIVITY_AREA', type: 'select', value: 'a,b' },
  {
    external_id: 'CUSTOM',
    value: [
      { external_id: 'a.b[0]', type: 'list', value: 'red,green' },
      { external_id: 'CITY', type: 'checkbox', value: '1' },
      { external_id: 'cv', type: 'file', value: '/cv.pdf' },
    ],
  },
];

const editsOf = (edits: Record<string, FormValue>) => new Map(Object.entries(edits));

// A select keeps 'a,b' as one choice while a list splits 'red,green' at the comma. A missing or
// null text becomes an empty string.
test('each field has its value in the shape of its kind', () => {
  expect(getTemplateData(items).map(({ name, value }) => [name, value])).toEqual([
    ['AVATAR', { uri: '/me.png' }],
    ['BIO', ''],
    ['PUBLISH_TRUNIES', false],
    ['CITY', 'Lyon'],
    ['CITY_VISIBILITY', true],
    ['PHONE', ''],
    ['PHONE_VISIBILITY', false],
    ['ACTIVITY_AREA', ['a,b']],
    ['CUSTOM a.b[0]', ['red', 'green']],
    ['CUSTOM CITY', true],
    ['CUSTOM cv', { uri: '/cv.pdf' }],
  ]);
});

// The first row repeats the stored values, so nothing is sent. A changed visibility takes the
// stored value along: PHONE holds null, which goes out as an empty string.
test.each<[Record<string, FormValue>, object]>([
  [
    { BIO: '', PUBLISH_TRUNIES: false, ACTIVITY_AREA: ['a,b'], 'CUSTOM a.b[0]': ['red', 'green'] },
    {},
  ],
  [
    { BIO: 'Hello', PUBLISH_TRUNIES: true, ACTIVITY_AREA: ['c'] },
    { BIO: 'Hello', PUBLISH_TRUNIES: '1', ACTIVITY_AREA: ['c'] },
  ],
  [{ CITY: '' }, { CITY: { value: '', visibility: 'PUBLIC' } }],
  [{ CITY_VISIBILITY: false }, { CITY: { value: 'Lyon', visibility: 'PRIVATE' } }],
  [{ PHONE_VISIBILITY: true }, { PHONE: { value: '', visibility: 'PUBLIC' } }],
  [{ 'CUSTOM a.b[0]': ['red'] }, { CUSTOM: '{"a.b[0]":["red"]}' }],
  [
    { 'CUSTOM CITY': false, 'CUSTOM cv': { uri: '' } },
    { CUSTOM: '{"CITY":false,"cv":{"uri":""}}' },
  ],
])('the edits %j send %j', (edits, sent) => {
  expect(getDirtyItemValues(editsOf(edits), items)).toEqual(sent);
});

// On creation CUSTOM is an array of one-key objects with stored values as they are, not the single
// object of an update.
test('a first save sends every value, with the edits over them', () => {
  expect(getItemValues(editsOf({ PUBLISH_TRUNIES: true, 'CUSTOM cv': '/new.pdf' }), items)).toEqual(
    {
      AVATAR: '/me.png',
      BIO: '',
      PUBLISH_TRUNIES: '1',
      CITY: 'Lyon',
      PHONE: '',
      ACTIVITY_AREA: 'a,b',
      CUSTOM: '[{"a.b[0]":"red,green"},{"CITY":"1"},{"cv":"/new.pdf"}]',
    },
  );
});
