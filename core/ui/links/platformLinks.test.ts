import { DropDownHolder } from '../dialogs/DropDownHolder';
import { isInternalUrl, redirectToInternalUrl } from './platformLinks';

const BASE = 'https://web.platform.example';
const t = (key: string) => key;
const memberships = { sphereAllIds: ['abc123'], orgAllIds: [12] };
const open = (path: string) => redirectToInternalUrl(BASE + path, BASE, memberships, t);

let refusals: string[];
beforeEach(() => {
  refusals = [];
  jest.spyOn(DropDownHolder, 'showCustomDropDown').mockImplementation((text = '') => {
    refusals.push(text);
  });
});

const feed = {
  screen: 'SphereBottomTab',
  params: { screen: 'Messages', params: { externalId: 'abc123' } },
};

test.each([
  ['/root', { name: 'Online' }],
  ['/sphere/abc123', { key: 'abc123', name: 'Online', params: feed }],
  [
    '/sphere/abc123/agenda/week',
    {
      key: 'abc123',
      name: 'Online',
      params: { screen: 'Calendar', params: { externalId: 'abc123', type: 'SPHERE_CALENDAR' } },
    },
  ],
  [
    '/sphere/abc123/message/17',
    { key: '17', name: 'Thread', params: { externalId: 'abc123', truneId: 17 } },
  ],
  [
    '/sphere/abc123/box',
    { key: 'abc123', name: 'Box', params: { externalId: 'abc123', fileId: '' } },
  ],
  [
    '/sphere/abc123/box/42',
    { key: 'abc123', name: 'Box', params: { externalId: 'abc123', fileId: '42' } },
  ],
  [
    '/org/portal/12',
    { key: '12', name: 'PortalBottomTab', params: { screen: 'HomePortal', params: { id: 12 } } },
  ],
  ['/org/article/5', { key: '5', name: 'Article', params: { articleId: 5, type: 1 } }],
])('%s opens its own screen', (path, route) => {
  expect(open(path)).toEqual(route);
  expect(refusals).toEqual([]);
});

test.each([
  ['/sphere/other1', ['no-sphere-member']],
  ['/sphere/ABC123', ['no-sphere-member']],
  ['/org/portal/13', ['no-organisation-member']],
  ['/sphere/abc123?tab=1', []],
  ['/help', []],
])('%s opens as a web page', (path, said) => {
  expect(open(path)).toEqual({ name: 'ExternalLink', params: { uri: BASE + path } });
  expect(refusals).toEqual(said);
});

test('a dot of the web address stands for a dot only', () => {
  expect(isInternalUrl('https://web-platform.example/root', BASE)).toBe(false);
  expect(
    redirectToInternalUrl('https://webxplatform.example/root', BASE, memberships, t).name,
  ).toBe('ExternalLink');
});

test.each([
  ['https://platform.example/file/1', true],
  ['HTTPS://Platform.Example:443?a', true],
  ['https://platform.example', true],
  ['http://platform.example/file/1', false],
  ['https://platform.example:8443/file/1', false],
  ['https://platform.example.evil.org/file/1', false],
  ['https://platform.example@evil.org/', false],
  ['https://platform.example\\@evil.org/', false],
  ['https://evil.org/?https://platform.example/', false],
  ['/file/1', false],
])('%s is the platform: %s', (url, isOwn) => {
  expect(isInternalUrl(url, 'https://platform.example')).toBe(isOwn);
});
