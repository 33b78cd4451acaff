/**
 * Paints a looping GIF in memory, where equal arguments give equal bytes. The number picks a
 * figure and two colours, the figure is asked about each pixel of each frame, and pack writes the
 * resulting palette indexes as uncompressed codes.
 */
const COLOURS = ['1b6e8c', 'fbb613', 'e10303', '2d0a58', '2f7d4f', 'fde2e2', 'f2840b', 'ffffff'];
const WHITE = COLOURS.length - 1;

/** Whether a point is lit; x and y count from the middle, `time` runs from 0 to 1. */
type Figure = (x: number, y: number, time: number) => boolean;

/**
 * A whole turn, or half a sine for the first figure, brings the end back to the start, so the loop
 * shows no jump.
 */
const TURN = 2 * Math.PI;
const FIGURES: Figure[] = [
  (x, y, time) => Math.hypot(x, y - 0.5 + Math.sin(time * Math.PI)) < 0.3,
  (x, y, time) => Math.sin(6 * Math.atan2(y, x) + time * TURN) > 0 && Math.hypot(x, y) < 0.8,
  (x, y, time) => Math.sin(12 * Math.hypot(x, y) - time * TURN) > 0.3,
  (x, y, time) => Math.abs(y - 0.4 * Math.sin(4 * x + time * TURN)) < 0.2,
  (x, y, time) => Math.abs(x) + Math.abs(y) < 0.6 + 0.2 * Math.sin(time * TURN),
];

/**
 * Sixteen bits with the low byte first: 300 becomes 44, 1.
 */
const words = (...numbers: number[]) => numbers.flatMap((each) => [each & 255, each >> 8]);

/** Codes of eight bits, with the table emptied before it would need a ninth: a pixel is a byte. */
const [CODE_SIZE, CLEAR, END, RUN] = [7, 128, 129, 120];

/**
 * 300 pixels make runs of 120, 120 and 60, with length bytes 121, 121 and 61 because CLEAR counts
 * too. The zero at the end closes the image data.
 */
function pack(pixels: Buffer): Buffer[] {
  const blocks: Buffer[] = [Buffer.from([CODE_SIZE])];
  for (let at = 0; at < pixels.length; at += RUN) {
    const run = pixels.subarray(at, at + RUN);
    blocks.push(Buffer.from([run.length + 1, CLEAR]), run);
  }
  return [...blocks, Buffer.from([1, END, 0])];
}

/** A moving picture, painted from its number. */
export function paintGif(number: number, [width, height]: [number, number], frames: number) {
  const figure = FIGURES[number % FIGURES.length] as Figure;
  const ground = number % WHITE;
  // Never equal to the ground: number 6 has ground 6 and light 0, number 9 has ground 2 and white.
  const light = number % 2 ? WHITE : (ground + 1) % WHITE;
  const unit = Math.min(width, height) / 2;
  const frame = (index: number) => {
    const pixels = Buffer.alloc(width * height).map((_, at) => {
      const [x, y] = [(at % width) - width / 2, Math.floor(at / width) - height / 2];
      return figure(x / unit, y / unit, index / frames) ? light : ground;
    });
    const pause = [0x21, 0xf9, 4, 0, ...words(10), 0, 0];
    const place = [0x2c, ...words(0, 0, width, height), 0];
    return [Buffer.from([...pause, ...place]), ...pack(pixels as Buffer)];
  };
  // The format fixes this order. The byte 0xf2 announces eight colours, so the palette must keep
  // that length.
  return Buffer.concat([
    Buffer.from('GIF89a'),
    Buffer.from([...words(width, height), 0xf2, 0, 0]),
    Buffer.from(COLOURS.join(''), 'hex'),
    Buffer.from('\x21\xff\x0bNETSCAPE2.0\x03\x01\0\0\0', 'latin1'),
    ...Array.from({ length: frames }, (_, index) => frame(index)).flat(),
    Buffer.from([0x3b]),
  ]);
}
