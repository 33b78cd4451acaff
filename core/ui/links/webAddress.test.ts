import { ruleAddress } from './webAddress';

const intent = (fallback: string) =>
  `intent://scan/#Intent;scheme=zxing;${fallback};package=com.example;end`;
const page = { kind: 'page' };
const refused = { kind: 'refused' };

test.each([
  ['https://example.org/a?b=c', page],
  ['HTTP://EXAMPLE.ORG', page],
  [
    intent('S.browser_fallback_url=https%3A%2F%2Fexample.org%2F%3Fa%3Db%26c'),
    { kind: 'fallback', address: 'https://example.org/?a=b&c' },
  ],
  [intent('S.other=1'), page],
  [intent('S.browser_fallback_url='), page],
  [intent('S.browser_fallback_url=%E0%A4%A'), page],
  [intent('S.browser_fallback_url=javascript%3Aalert(1)'), page],
  [intent('S.browser_fallback_url=file%3A%2F%2F%2Fdata'), page],
  ['itms-apps://apps.apple.com/app/id1', { kind: 'store' }],
  ['itms-appss://apps.apple.com/app/id1', { kind: 'store' }],
  ['javascript:alert(1)', refused],
  [' javascript:alert(1)//https://example.org', refused],
  ['file:///etc/hosts', refused],
  ['data:text/html,https://example.org', refused],
  ['https:example.org', refused],
  ['www.example.org', refused],
  ['', refused],
])('%s', (address, rule) => {
  expect(ruleAddress(address)).toEqual(rule);
});
