import { mergeTables, type TranslationTable } from '../translationTable';
import { de } from './de';
import { en } from './en';
import { fr } from './fr';
import { frShared } from './frShared';

const french = mergeTables(frShared, fr);

/** German people read these in French. */
const NOT_IN_GERMAN = [
  'error-error-doesnt-exist-Trune',
  'error-msg-bad-ad-login-passwd',
  'error-msg-bad-ad-login-passwd-tries-left-s2',
  'reportModal-close',
  'reportModal-report',
  'reportModal-report-message',
  'truneAction-cancel',
  'truneAction-report',
];

/** The English text names its contact once; the others make it a link. */
const OWN_PLACEHOLDERS = ['error-msg-blocked-account-s3'];

const keysOf = (table: TranslationTable) => Object.keys(table).sort();

function formsOf(text: TranslationTable[string] | undefined): Record<string, string> {
  return typeof text === 'string' ? { text } : { ...text };
}

function placeholdersOf(text: TranslationTable[string] | undefined) {
  const found = Object.values(formsOf(text))
    .join(' ')
    .match(/{{.*?}}/g);
  return [...new Set(found)].sort().join(' ');
}

test('every language has every key', () => {
  expect([en, de, fr, frShared].map((table) => keysOf(table).length)).toEqual([906, 898, 874, 32]);
  expect(keysOf(french)).toEqual(keysOf(en));
  expect(keysOf(en).filter((key) => !(key in de))).toEqual(NOT_IN_GERMAN);
});

test.each([
  ['French', french],
  ['English', en],
  ['German', de],
])('%s has the same placeholders and plural forms as French, and no empty text', (_, table) => {
  const keys = keysOf(table);
  const differing = (read: (text?: TranslationTable[string]) => string) =>
    keys.filter((key) => read(table[key]) !== read(french[key]));

  expect(
    keys.filter((key) => Object.values(formsOf(table[key])).some((text) => !text.trim())),
  ).toEqual([]);
  expect(differing((text) => Object.keys(formsOf(text)).sort().join())).toEqual([]);
  expect(differing(placeholdersOf).filter((key) => !OWN_PLACEHOLDERS.includes(key))).toEqual([]);
});
