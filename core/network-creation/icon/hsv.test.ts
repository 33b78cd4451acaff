/*
 * Checks that colours, greys and upper-case input included, survive the way to the wheel and back,
 * and that the rim limits the saturation.
 */
import { fromWheel, toHex, toHsv, toWheel } from './hsv';

test.each(['#000000', '#ffffff', '#808080', '#008f9a', '#2d0a58', '#f37db7', '#66cc00', '#E7101D'])(
  '%s is found again at its place on the wheel',
  (color) => {
    const hsv = toHsv(color);
    const { x, y } = toWheel(hsv);
    expect(toHex({ ...hsv, ...fromWheel(x, y) })).toBe(color.toLowerCase());
  },
);

// The point (-3, 0) lies at 180 degrees, and its distance of 3 is cut to a saturation of 1, which
// gives cyan.
test('a finger beyond the rim picks the rim', () => {
  expect(toHex({ ...fromWheel(-3, 0), value: 1 })).toBe('#00ffff');
});
