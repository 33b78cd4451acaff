/*
 * Exports the Android app, weighs its bytecode file and prints which libraries take the most of
 * it. The source map is decoded segment by segment into bytes for each library, and these shares
 * are then scaled to the size of the file. Only that size is returned as a measure; the table is
 * there to explain it.
 */
import { readdirSync, readFileSync, rmSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { run } from '../scripts/commands.ts';
import type { Measure } from './measures';

const FOLDER = 'dist/size';
const LISTED = 12;

type SourceMap = { sources: string[]; mappings: string };

const DIGITS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/';

/**
 * Decodes base64 numbers of variable length. Each letter carries five bits, the lowest first, and
 * its sixth bit says that the number goes on. The lowest bit of the finished number is its sign:
 * 'gB' gives 32, so 16, and 'D' gives 3, so -1. An empty segment gives an empty list.
 */
function readNumbers(segment: string): number[] {
  const numbers: number[] = [];
  let value = 0;
  let shift = 0;
  for (const letter of segment) {
    const digit = DIGITS.indexOf(letter);
    value += (digit & 31) << shift;
    shift += 5;
    if (digit & 32) continue;
    numbers.push(value & 1 ? -(value >> 1) : value >> 1);
    value = 0;
    shift = 0;
  }
  return numbers;
}

const libraryOf = (source = '') =>
  /.*node_modules\/(@sentry|(?:@[^/]+\/)?[^/]+)/.exec(source)?.[1] ?? 'our own code';

/** The bytecode's map names a source for each offset: the bytes up to the next one are that source's. */
function bytesByLibrary({ sources, mappings }: SourceMap) {
  const libraries = sources.map(libraryOf);
  const bytes = new Map<string, number>();
  // The map stores differences, so this index has to be carried from one segment to the next.
  let source = 0;
  for (const segment of mappings.split(/[,;]/)) {
    const [step = 0, sourceStep = 0] = readNumbers(segment);
    // The step covers the bytes since the previous segment, so it is added before `source` moves
    // on. For 'AAAA,UCAA', ten bytes go to source 0, and then source 1 begins.
    const library = libraries[source] ?? '';
    bytes.set(library, (bytes.get(library) ?? 0) + step);
    source += sourceStep;
  }
  return [...bytes].sort(([, one], [, other]) => other - one);
}

/** What a phone loads at each start, built as a release is. Prints who weighs most. */
export async function measureSize(): Promise<Measure> {
  // An export left from an earlier run could otherwise supply the `.hbc` file that is found below.
  rmSync(FOLDER, { recursive: true, force: true });
  await run(`expo export --platform android --source-maps --output-dir ${FOLDER}`, { quiet: true });
  const folder = join(FOLDER, '_expo/static/js/android');
  const bytecode = join(folder, String(readdirSync(folder).find((name) => name.endsWith('.hbc'))));
  const megabytes = statSync(bytecode).size / 1e6;

  const shares = bytesByLibrary(JSON.parse(readFileSync(`${bytecode}.map`, 'utf8')));
  // The mapped bytes are the whole that shares are taken of: 2 million out of 8 million, in a file
  // of 10 MB, are printed as 2.50 MB.
  const mapped = shares.reduce((sum, [, bytes]) => sum + bytes, 0);
  console.log('The bytecode by library, texts and tables shared out evenly:');
  for (const [library, bytes] of shares.slice(0, LISTED)) {
    console.log(`${((bytes / mapped) * megabytes).toFixed(2).padStart(6)} MB  ${library}`);
  }
  return { name: "megabytes of the phone's bytecode", value: megabytes, budget: 8.5 };
}
