import { NativeConfig } from '../../config/nativeConfig';
import { openUrl } from '../../device/addresses/urlOpener';
import { showSystemAlert } from '../../device/systemAlert';
import { type LinkTools, openLink } from './openLink';

jest.mock('../../device/systemAlert', () => ({ showSystemAlert: jest.fn() }));
jest.mock('../../device/addresses/urlOpener', () => ({
  canOpenUrl: async (address: string) => !address.startsWith('fax:'),
  openUrl: jest.fn(),
}));

async function outcomeOf(address: string) {
  jest.clearAllMocks();
  Object.assign(NativeConfig, {
    BASIC_URL: 'https://web.example',
    ISSUE_TRACKER_HOST: 'is.example',
  });
  const navigate = jest.fn();
  const getState = () => ({
    spheres: { allIds: ['abc'] },
    // The user has left organization 1.
    orgs: { allIds: ['1', '2'] },
    summary: { orgs: [2] },
  });
  const tools = {
    navigation: { navigate, dispatch: jest.fn() },
    getState,
    t: String,
  } as unknown as LinkTools;
  openLink(tools, address);
  await new Promise((settled) => setTimeout(settled));
  const [name, params] = navigate.mock.calls[0] ?? [];
  return [
    name && (params.screen ?? name),
    jest.mocked(openUrl).mock.calls.length > 0 && 'another app',
    jest.mocked(showSystemAlert).mock.calls.length > 0 && 'alert',
  ].filter(Boolean);
}

test.each([
  ['/sphere/abc/message/4', 'Thread'],
  ['https://web.example/sphere/abc', 'SphereBottomTab'],
  ['https://example.org/?https://web.example/sphere/abc', 'ExternalLink'],
  ['/org/portal/2', 'HomePortal'],
  ['/org/portal/1', 'ExternalLink'],
  ['//example.org', 'ExternalLink'],
  ['https://is.example/browse/APP-1', 'another app'],
  ['tel:+3312345678', 'another app'],
  ['fax:1', 'alert'],
  ['JavaScript:alert(1)', 'alert'],
  [' java\nscript:alert(1)', 'alert'],
  ['vbscript:x', 'alert'],
  ['data:text/html,<script>x</script>', 'alert'],
  ['file:///etc/passwd', 'alert'],
])('%j opens: %s', async (address, outcome) => {
  expect(await outcomeOf(address)).toEqual([outcome]);
});
