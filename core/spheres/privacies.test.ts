import { getPrivacies } from './privacies';

const on = { enabled: true };
const off = { enabled: false };

test.each([
  [{}, false, ''],
  [{ RESTRICTED: off }, false, 'public private'],
  [{ RESTRICTED: on }, false, 'staff private'],
  [{ RESTRICTED: on, WRITE_IN_PRIVATE: off }, false, 'staff'],
  [{ RESTRICTED: on }, true, 'public staff private'],
])('with the options %j and staff %s, a post may be: %s', (options, inStaff, levels) => {
  expect(Object.keys(getPrivacies(options, inStaff)).join(' ')).toBe(levels);
});
