import { iconFont } from './iconFont';

test('glyphs keep the code points that other fonts of the same names rely on', () => {
  const names = Object.keys(iconFont.glyphs);
  expect(Object.values(iconFont.glyphs)).toEqual(names.map((_name, index) => 0xe800 + index));
  expect(iconFont.glyphs).toMatchObject({
    account: 0xe800,
    'alias-left': 0xe804,
    carpool: 0xe814,
    'check-circle': 0xe818,
    'chat-single-plus': 0xe819,
  });
});
