/*
 * Pins down, one table row per case, how file names and MIME types lead to icons, kinds, size
 * checks and safe names.
 */
import {
  checkFileSize,
  extensionOf,
  getFileIcon,
  kindOfType,
  safeFileName,
  splitFileName,
} from './files';

// "ppm" and "mp4" are each listed under two kinds, and the later one wins. "a.pdf?v=2" has the
// extension "pdf?v=2", which no kind lists, so it gets the default icon.
test.each([
  ['Notes.v2.PDF', 'file-pdf'],
  ['a.ppm', 'file-image'],
  ['a.mp4', 'file-video'],
  ['a.wdp', 'file-text'],
  ['docs.v1/README', 'file-text'],
  ['a.heic', 'file-pages'],
  ['a.pdf?v=2', 'file-pages'],
])('%s has the icon %s', (name, icon) => expect(getFileIcon(extensionOf(name)).name).toBe(icon));

test.each([
  ['image/jpeg', 'image'],
  ['image/jpg', 'image'],
  ['video/quicktime', 'video'],
  ['video/hevc', 'video'],
  ['image/heic', 'other'],
  ['application/pdf', 'other'],
  [undefined, 'other'],
])('%s is of the kind %s', (mime, kind) => expect(kindOfType(mime)).toBe(kind));

// The limit itself counts as fitting: 20971520 bytes pass for 20, and 20971521 don't.
test('a file of exactly the limit fits, and no larger one', () => {
  expect([0, 1].map((more) => checkFileSize(20 * 1048576 + more, 20))).toEqual([true, false]);
});

test.each([
  ['my.pdfs.pdf', 'my.pdfs', 'pdf'],
  ['Makefile', 'Makefile', ''],
  ['.profile', '.profile', ''],
])('%s is "%s" and "%s"', (filename, name, ext) => {
  expect(splitFileName(filename)).toEqual({ name, ext });
});

// An emoji takes two UTF-16 units, so the last row shows that names are cut by whole characters.
// ".." loses its dots and falls back to "file".
test.each([
  ['Réunion d’été.PDF', 'Réunion d’été.PDF'],
  ['../../store.db', 'store.db'],
  ['..\\..\\a.txt', '_.._a.txt'],
  ['Bail [2].pdf', 'Bail _2_.pdf'],
  ['..', 'file'],
  ['', 'file'],
  ['a\u0000\n%2F.txt', 'a___2F.txt'],
  [`${'😀'.repeat(300)}.pdf`, `${'😀'.repeat(50)}.pdf`],
])('the title %j is kept as %j', (title, name) => expect(safeFileName(title)).toBe(name));
