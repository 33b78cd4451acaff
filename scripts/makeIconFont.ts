/**
 * Draws the icon font from its outlines: `node scripts/makeIconFont.ts`. Run it after a change to
 * iconOutlines.ts and commit what it writes.
 */
import { copyFileSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import svg2ttf from 'svg2ttf';
import svgpath from 'svgpath';
import { type Drawing, outlines } from './iconOutlines.ts';

const FAMILY = 'kelvaro-icons';
const FIRST_CODE = 0xe800;
const EM = 1000;
const ASCENT = 850;
/** The outline set draws on 24 units and leaves two free on each side. */
const SET_SIDE = 24;
const SET_DRAWN = 20;
/** Small outlines (arrows, crosses) grow by no more than this, so that their strokes stay alike. */
const LARGEST_GROWTH = 1.45;
/** Narrow glyphs take their own width; all others a full square. */
const WIDTHS: Record<string, number> = { carpool: 350 };

const root = join(import.meta.dirname, '..');
const setFolder = join(root, 'node_modules/@mdi/svg');

type Path = ReturnType<typeof svgpath>;

/** In the font's units. The disc runs against the outlines, which cuts them out; the stroke runs with them. */
const ADDITIONS = {
  disc: 'M0 350A500 500 0 0 0 1000 350A500 500 0 0 0 0 350Z',
  stroke: 'M170 630L780 20L825 65L215 675Z',
};

function readOutline({ outline, turn = 0 }: Drawing): Path {
  const svg = readFileSync(join(setFolder, 'svg', `${outline}.svg`), 'utf8');
  const data = /<path d="([^"]+)"/.exec(svg)?.[1];
  if (!data) throw new Error(`No outline "${outline}"`);
  return svgpath(data)
    .rotate(turn, SET_SIDE / 2, SET_SIDE / 2)
    .abs()
    .unshort()
    .unarc();
}

/** The box around the curves. Their handles stick out a little, which these outlines can bear. */
function measure(path: Path) {
  const xs: number[] = [];
  const ys: number[] = [];
  path.iterate((segment, _index, x, y) => {
    const [command, ...numbers] = segment;
    if (command === 'H') xs.push(numbers[0] ?? x);
    else if (command === 'V') ys.push(numbers[0] ?? y);
    else for (const [at, number] of numbers.entries()) (at % 2 === 0 ? xs : ys).push(number);
  });
  const [left, right] = [Math.min(...xs), Math.max(...xs)];
  const [top, bottom] = [Math.min(...ys), Math.max(...ys)];
  return {
    x: (left + right) / 2,
    y: (top + bottom) / 2,
    side: Math.max(right - left, bottom - top),
  };
}

const glyphs = Object.entries(outlines).map(([name, chosen], index) => {
  const drawing = typeof chosen === 'string' ? { outline: chosen } : chosen;
  const { share = 1, addition }: Drawing = drawing;
  const path = readOutline(drawing);
  const box = measure(path);
  const width = WIDTHS[name] ?? EM;
  const growth = Math.min(LARGEST_GROWTH, SET_DRAWN / box.side);
  const scale = (EM / SET_DRAWN) * 0.96 * growth * share;
  const data = path
    .translate(-box.x, -box.y)
    .scale(scale, -scale)
    .translate(width / 2, ASCENT - EM / 2)
    .round(0)
    .toString();
  return {
    name,
    code: FIRST_CODE + index,
    width,
    data: (addition ? ADDITIONS[addition] : '') + data,
  };
});

const svgFont = `<svg xmlns="http://www.w3.org/2000/svg"><defs><font id="${FAMILY}" horiz-adv-x="${EM}">
<font-face font-family="${FAMILY}" units-per-em="${EM}" ascent="${ASCENT}" descent="${ASCENT - EM}"/>
<missing-glyph horiz-adv-x="${EM}"/>
${glyphs
  .map(
    ({ name, code, width, data }) =>
      `<glyph glyph-name="${name}" unicode="&#x${code.toString(16)};" horiz-adv-x="${width}" d="${data}"/>`,
  )
  .join('\n')}
</font></defs></svg>`;

const assets = join(root, 'core/assets/fonts');
writeFileSync(join(assets, `${FAMILY}.ttf`), svg2ttf(svgFont, { ts: 0, version: '1.0' }).buffer);
copyFileSync(join(setFolder, 'LICENSE'), join(assets, `${FAMILY}.LICENSE.txt`));

const rows = glyphs.map(({ name, code }) => {
  const key = /^\w+$/.test(name) ? name : `'${name}'`;
  return `    ${key}: 0x${code.toString(16)},`;
});
writeFileSync(
  join(root, 'core/ui/iconFont.ts'),
  `/** Written by scripts/makeIconFont.ts. */
export const iconFont = {
  name: '${FAMILY}',
  glyphs: {
${rows.join('\n')}
  },
} as const;
`,
);
console.log(`${glyphs.length} glyphs`);
