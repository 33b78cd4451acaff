import { userCanWriteNewComment, userCanWriteNewMessage } from './permissions';

const on = { enabled: true };
const restricted = { RESTRICTED: on, RESTRICTED_STAFF: on };

test.each([
  ['anybody in an open sphere', {}, undefined, false, true, true],
  ['a member of a restricted one', {}, restricted, false, false, false],
  ['its staff', {}, restricted, true, true, true],
  ['its administrator', { 'sphere-admin': true }, restricted, false, true, true],
  ['its publisher', { 'sphere-publisher': true }, restricted, false, true, false],
  [
    'a member who is shown the field',
    {},
    { ...restricted, SHOW_WRITE_TRUNE_TEXTAREA: on },
    false,
    true,
    false,
  ],
])('%s', (_, rights, options, inStaff, mayPost, mayComment) => {
  expect(userCanWriteNewMessage(rights, options, inStaff)).toBe(mayPost);
  expect(userCanWriteNewComment(rights, options, inStaff)).toBe(mayComment);
});
