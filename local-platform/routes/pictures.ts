/*
 * Paints PNG pictures on request, without image files. A checksum of the name becomes a seed, the
 * painter of the asked kind turns that seed into a function from a point to a colour, and toPng
 * samples the function and encodes the result. The same kind and name therefore give the same
 * picture, and finished ones are kept in a map. Painters work on coordinates from 0 to 1, so they
 * do not depend on the size in pixels.
 */
import { crc32, deflateSync } from 'node:zlib';
import { Page, type Routes } from '../call.ts';

type Colour = [red: number, green: number, blue: number];
/** The colour at a point; both coordinates run from 0 to 1. */
type Paint = (x: number, y: number) => Colour;

/**
 * Hue is in degrees, the other two run from 0 to 1, and the channels come out on a scale of 255.
 * For `hsl(0, 1, 0.5)` the swing is 0.5 and the channels are 255, 0 and 0: pure red.
 */
const hsl = (hue: number, saturation: number, lightness: number): Colour => {
  const channel = (n: number) => {
    const k = (n + hue / 30) % 12;
    const swing = saturation * Math.min(lightness, 1 - lightness);
    return 255 * (lightness - swing * Math.max(-1, Math.min(k - 3, 9 - k, 1)));
  };
  return [channel(0), channel(8), channel(4)];
};

/**
 * The equation of an ellipse, with a radius for each axis; a point right on the edge is outside.
 */
const isInside = (x: number, y: number, centre: [number, number], radius: [number, number]) =>
  ((x - centre[0]) / radius[0]) ** 2 + ((y - centre[1]) / radius[1]) ** 2 < 1;

const portrait = (seed: number): Paint => {
  const skin = hsl(24, 0.45, 0.35 + (seed % 5) * 0.1);
  const hair = hsl(20 + (seed % 3) * 10, 0.4, 0.12 + (seed % 7) * 0.06);
  const clothes = hsl((seed * 7) % 360, 0.45, 0.45);
  const wall = hsl(seed % 360, 0.35, 0.82);
  return (x, y) => {
    // The order of the tests is the order of depth: the face hides the clothes and the hair, whose
    // larger ellipse shows only around it. The face ends at 0.46 + 0.21 = 0.67 and the clothes
    // start at 1.05 − 0.34 = 0.71; the neck, tested last, fills the gap.
    if (isInside(x, y, [0.5, 0.46], [0.17, 0.21])) return skin;
    if (isInside(x, y, [0.5, 1.05], [0.4, 0.34])) return clothes;
    if (isInside(x, y, [0.5, 0.38], [0.22, 0.23])) return hair;
    return Math.abs(x - 0.5) < 0.08 && y > 0.6 ? skin : wall;
  };
};

/** A pattern of five by five squares, the same on both sides. */
const emblem = (seed: number): Paint => {
  const ground = hsl(seed % 360, 0.5, 0.4);
  return (x, y) => {
    // The square is cut into seven by seven cells. Subtracting 1 makes the outer ring -1 or 5,
    // which is the margin.
    const [column, row] = [Math.floor(x * 7) - 1, Math.floor(y * 7) - 1];
    if (column < 0 || column > 4 || row < 0 || row > 4) return ground;
    // Columns 4 and 3 fold onto 0 and 1, which mirrors the halves. Five rows of three cells use
    // bits 0 to 14 of the seed: row 4, column 2 reads bit 14.
    const bit = row * 3 + Math.min(column, 4 - column);
    return (seed >> bit) & 1 ? [255, 255, 255] : ground;
  };
};

const landscape = (seed: number): Paint => {
  const hue = seed % 360;
  // Worked out once for each picture and not for each sample. The 101 entries match the rounded
  // heights 0 to 100 looked up below.
  const sky = Array.from({ length: 101 }, (_, height) => hsl(hue, 0.6, 0.6 + height / 200));
  const hills = [0.55, 0.68, 0.82].map((height, i) => ({
    colour: hsl((hue + 120) % 360, 0.3, 0.55 - i * 0.13),
    top: (x: number) => height + 0.06 * Math.sin(x * (5 + i * 2) + seed + i),
  }));
  return (x, y) => {
    // The hills run from far to near and y grows downwards, so the last one whose top is above the
    // point is the nearest and hides the others. At 0.9 a point lies below all three tops and gets
    // the third hill.
    const hill = hills.findLast(({ top }) => y > top(x));
    if (hill) return hill.colour;
    if (isInside(x, y, [0.3 + (seed % 5) / 10, 0.3], [0.05, 0.1])) return [255, 244, 214];
    return sky[Math.round(y * 100)] ?? [255, 255, 255];
  };
};

const medal = (seed: number): Paint => {
  const face = emblem(seed);
  const rim = hsl(seed % 360, 0.55, 0.65);
  return (x, y) => {
    // Enlarges the emblem about its centre: 0.5 stays 0.5, while the rim's inner edges 0.1 and 0.9
    // become 0.02 and 0.98, still within the painter's range.
    if (isInside(x, y, [0.5, 0.5], [0.4, 0.4])) return face(1.2 * x - 0.1, 1.2 * y - 0.1);
    return isInside(x, y, [0.5, 0.5], [0.5, 0.5]) ? rim : [255, 255, 255];
  };
};

type Kind = { paint: (seed: number) => Paint; size: [width: number, height: number] };

/**
 * Also serves any kind that KINDS does not list.
 */
const PLACE: Kind = { paint: landscape, size: [480, 240] };
const KINDS: Record<string, Kind> = {
  badges: { paint: medal, size: [120, 120] },
  people: { paint: portrait, size: [160, 160] },
  organizations: { paint: emblem, size: [160, 160] },
  spheres: { paint: emblem, size: [160, 160] },
};

/**
 * In a PNG chunk the length counts the data alone, while the checksum covers the type as well.
 */
function chunk(type: string, data: Buffer) {
  const content = Buffer.concat([Buffer.from(type), data]);
  const [length, check] = [Buffer.alloc(4), Buffer.alloc(4)];
  length.writeUInt32BE(data.length);
  check.writeUInt32BE(crc32(content));
  return Buffer.concat([length, content, check]);
}

/** Four samples for each pixel keep the edges smooth. */
const SAMPLES = [0.25, 0.75];

function toPng(paint: Paint, [width, height]: Kind['size']) {
  // Each row has one byte more than its pixels need, for the PNG filter type. For 160 by 160
  // pixels that makes 160 × 481 = 76960 bytes.
  const rows = Buffer.alloc(height * (1 + width * 3));
  let at = 0;
  for (let y = 0; y < height; y += 1) {
    // Steps over the filter byte, which stays at the zero it was allocated with: no filter.
    at += 1;
    for (let x = 0; x < width; x += 1) {
      const sum: Colour = [0, 0, 0];
      for (const dy of SAMPLES) {
        for (const dx of SAMPLES) {
          const [red, green, blue] = paint((x + dx) / width, (y + dy) / height);
          sum[0] += red;
          sum[1] += green;
          sum[2] += blue;
        }
      }
      // The sum holds four samples. The cap matters because a Buffer keeps only the low eight
      // bits, so 256 would turn into 0.
      for (const channel of sum) rows[at++] = Math.min(255, channel / 4);
    }
  }
  // The first eight bytes receive the width and the height. The 8 and the 2 stand for eight bits
  // in a channel and plain red, green and blue.
  const head = Buffer.from([0, 0, 0, 0, 0, 0, 0, 0, 8, 2, 0, 0, 0]);
  head.writeUInt32BE(width);
  head.writeUInt32BE(height, 4);
  return Buffer.concat([
    Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]),
    chunk('IHDR', head),
    chunk('IDAT', deflateSync(rows)),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

const painted = new Map<string, Buffer>();

function picture(kind: string, asked: string) {
  // The chat asks for a small variant: it shows the same person.
  const name = asked.replace('_s60.', '.');
  const { paint, size } = KINDS[kind] ?? PLACE;
  // Made from the shortened name, so `lea_s60.png` and `lea.png` share one entry. The kind belongs
  // in it because each kind paints the same name differently.
  const key = `${kind}/${name}`;
  const png = painted.get(key) ?? toPng(paint(crc32(name)), size);
  painted.set(key, png);
  return png;
}

/** Every picture of the world is painted from its name. */
export const pictureRoutes: Routes = {
  'GET /pictures/:kind/:name': ({ params }) =>
    new Page(picture(params.kind ?? '', params.name ?? ''), {
      'Content-Type': 'image/png',
      'Cache-Control': 'max-age=86400',
    }),
};
