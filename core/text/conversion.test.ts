import { NativeConfig } from '../config/nativeConfig';
import type { Translate } from '../i18n/TranslationProvider';
import { closeAll } from '../session/sessionClosers';
import { FONT_BOLD, FONT_ITALIC } from '../theme/theme';
import { convertText } from './conversion';
import { toPlainText } from './plainText';
import type { RichNode, RichRun } from './richText';

const TEXTS: Record<string, string> = {
  'task-reminder-content': '{{logins}}: {{taskName}}\n\ntrune:{{externalId}}:{{messageId}}',
  'event-reminder-content': '{{eventName}} on {{dateTime}}',
  'task-status-updated-comment': '@{{login}} set {{name}} to {{status}}',
  'date-at': 'at',
};
const t: Translate = (key, values = {}) =>
  (TEXTS[key] ?? key).replace(/{{(\w+)}}/g, (_, name) => String(values[name]));

const look = {
  accent: '#b45309',
  textColor: '#111111',
  roles: ['Team', 'Team Lead', 'R&D (Paris)'],
};
const convert = (text: string) => convertText(text, look, t);

/** A link as "[text](target)", blocks parted by bars. */
function show(node: RichNode | string): string {
  if (typeof node === 'string') return node;
  if (!('children' in node)) return `<${node.kind} ${node.attributes.src}>`;
  const inner = node.children.map(show).join(node.kind === 'text' ? '' : '|');
  const link = node.kind !== 'table' && node.link;
  return link ? `[${inner}](${link.href ?? link.login})` : inner;
}

const runsOf = (node: RichNode | string): RichRun[] =>
  typeof node === 'string' || !('children' in node)
    ? []
    : [...(node.kind === 'text' ? [node] : []), ...node.children.flatMap(runsOf)];
const styleOf = (text: string, word: string) =>
  convert(text)
    .flatMap(runsOf)
    .findLast((run) => show(run).includes(word))?.style;

beforeAll(() => {
  Object.assign(NativeConfig, {
    BASIC_URL: 'https://web.example',
    ISSUE_TRACKER_HOST: 'issues.example',
    ISSUE_TRACKER_KEYS: 'APP',
  });
});

test.each([
  ['one\ntwo\n\nthree', 'one\ntwo|three'],
  ['', ''],
  ['Hi @nora. And @jean-luc_2,', 'Hi [@nora](nora). And [@jean-luc_2](jean-luc_2),'],
  ['`@nora` ann@example.org', '@nora [ann@example.org](mailto:ann@example.org)'],
  ['<a class="mention" login="eve">@nora</a>', '[@nora](nora)'],
  ['@@role-Team Lead and @@role-Team up', '@@role-Team\u00a0Lead and @@role-Team up'],
  ['@@role-R&D (Paris) hi', '@@role-R&D\u00a0(Paris) hi'],
  ['@ann @bob', '[@ann](ann)\u00ad [@bob](bob)'],
  [':tada: 1:100:5 :nothing:', '🎉 1:100:5 :nothing:'],
  ['https://a.org/x', '[a.org/x](https://a.org/x)'],
  [
    'https://example.org/a/very/long/address',
    '[example.org/a/very/long/a...](https://example.org/a/very/long/address)',
  ],
  ['a,app-12 #APP-1 APP-2x', 'a,[APP-12](https://issues.example/browse/app-12) #APP-1 APP-2x'],
  ['https://issues.example/browse/APP-7', '[APP-7](https://issues.example/browse/APP-7)'],
  ['see trune:abcdef:12', 'see [message](https://web.example/sphere/abcdef/message/12)'],
  ['trune:abcdef:', 'trune:abcdef:'],
  [
    'lost [[task_reminder::@ann:::Pack:::abcdef:::7]]',
    '[@ann](ann): Pack|[message](https://web.example/sphere/abcdef/message/7)',
  ],
  ['[[task_reminder:::::Pack:::abcdef:::7]]', 'error-default'],
  [
    '[[event_reminder::a:::Party:::1700000000:::abcdef:::7]]',
    'Party on 14 November 2023 at 11:13 PM',
  ],
  ['[[update_task_status|ann|Pack|##finished##]]', '[@ann](ann) set Pack to task-status-finished'],
  ['[[update_task_status|ann|Pack|Waiting]]', '[@ann](ann) set Pack to Waiting'],
  ['4. a\n5. b', '4. |a|5. |b'],
  ['[![x](/a.png)](/b)', '[<img /a.png>](/b)'],
  ['<iframe src="/a"></iframe><iframe src="/b">x</iframe>', '|<iframe /b>'],
  ['a List<String> of <script>hidden</script>words', 'a List of words'],
])('%j shows as %j', (text, shown) => {
  expect(convert(text).map(show).join('|')).toBe(shown);
});

test.each([
  ['a **b**', 'b', { fontFamily: FONT_BOLD, color: '#111111', fontSize: 16, lineHeight: 22 }],
  ['a *b*', 'b', { fontFamily: FONT_ITALIC }],
  ['## a [b](/c)', '[b]', { fontSize: 22, color: '#b45309' }],
  ['@@parents hi', '@@parents', { color: '#b45309', textDecorationLine: 'none' }],
  ['<font color="red">a <i>b</i></font>', 'b', { color: 'red' }],
  [
    '<i style="color:red;text-decoration-line:line-through;text-decoration-thickness:initial;text-decoration-style:initial;text-decoration-color:initial"><a href="/c">b</a></i>',
    '[b]',
    { color: 'red', textDecorationLine: 'line-through' },
  ],
  ['<p style="font-family:monospace;line-height:90px"><b>b</b></p>', 'b', { lineHeight: 22 }],
  ['<span style="font-size:1px">b</span>', 'b', { fontSize: 6 }],
  [
    `<p style="${'a:b;'.repeat(60)}font-size:${'9'.repeat(99)}px;color:red"><a href="/c">b</a></p>`,
    '[b]',
    { fontSize: 16, color: 'red' },
  ],
])('in %j, %j has the style %j', (text, word, style) => {
  expect(styleOf(text, word)).toMatchObject(style);
});

test.each([
  'Bonjour',
  'Ça va ? Oui… (à demain, peut-être) : "voilà" !',
  'Merci 🙂👍🏽',
  'Fini.',
  'a.org www.a.org',
  'a:tada: APP-1',
  '1. a',
  '2) a',
  '- a',
  'a  b',
  'a\u00a0b',
])('%j looks the same on the short road of mere words and on the long one', (text) => {
  // A blank in front shows nothing, and is more than words.
  expect(convert(text)).toEqual(convert(` ${text}`));
});

test('a text nested without end keeps its words in few views', () => {
  const nodes = convert(`${'<b>'.repeat(5000)}deep`);
  expect(nodes.map(show)).toEqual(['deep']);
  expect(nodes.flatMap(runsOf).length).toBeLessThan(40);
});

test('a text is converted once for as long as the session lasts', () => {
  const first = convert('**again**');
  expect(convertText('**again**', { ...look, roles: [] }, t)).toBe(first);
  expect(convertText('**again**', { ...look, accent: 'blue' }, t)).not.toBe(first);
  closeAll();
  expect(convert('**again**')).not.toBe(first);
});

test('an excerpt is the words of an HTML text', () => {
  expect(toPlainText('<h1>A</h1><p>b &amp; <b>c</b>d</p><script>e</script>')).toBe('A b & cd');
  expect(toPlainText('<img src="a.png">')).toBe('');
});

test.each([
  ['a number', `<p style="margin:${'1'.repeat(4000)}x">${'<a href=x>a</a> '.repeat(90)}</p>`],
  ['a style', `<p style="${'a:b;'.repeat(9000)}">a</p>`],
  ['a row of blanks', `a${' '.repeat(60_000)}**b**`],
])('%s without end holds nobody up', (_, text) => {
  const start = performance.now();
  convert(text);
  expect(performance.now() - start).toBeLessThan(1000);
});

test('a text can neither wall off the feed nor fill it with web views', () => {
  const [wall] = convert(
    '<div style="height:99999999px;min-height:5000%;aspect-ratio:0.00001;width:50%">a</div>',
  );
  expect(wall).toHaveProperty('children.0.style', { width: '50%', marginTop: 0, marginBottom: 0 });
  const frames = convert('<iframe src="//a.test">x</iframe>'.repeat(90));
  expect(
    frames
      .map(show)
      .join()
      .match(/<iframe/g),
  ).toHaveLength(5);
});

const countViews = (node: RichNode | string): number =>
  typeof node === 'string'
    ? 0
    : ('children' in node ? node.children : []).reduce((sum, child) => sum + countViews(child), 1);

const emptyTable = (size: number) =>
  `${'|'.repeat(size + 1)}\n${'|-'.repeat(size)}|\n${'x\n'.repeat(size)}`;

test.each([
  ['a table of empty cells', emptyTable(256), 'x\nx\n**end**'],
  ['many tables', `${emptyTable(30)}\n`.repeat(200), '|-|-|\nx\n'],
  ['a table in a quotation', emptyTable(100).replace(/^/gm, '> '), '> x\n> **end**'],
  ['a list', '- x\n'.repeat(5000), '- x\n**end**'],
  ['paragraphs', 'x\n\n'.repeat(5000), 'x\n\n**end**'],
  ['words with a style', '*x* '.repeat(5000), 'x x end'],
  ['pictures', '![](/a)'.repeat(5000), 'end'],
  ['a table in HTML', `<table>${'<tr><td>1<td>2'.repeat(5000)}</table>`, '1 2\n1 2\n**end**'],
])('of %s only so much is drawn, and the rest can be read', (_, text, rest) => {
  const nodes = convert(`${text}**end**`);
  expect(nodes.reduce((sum, node) => sum + countViews(node), 0)).toBeLessThan(3100);
  expect(show(nodes.at(-1) ?? '')).toContain(rest);
});

test('a long article with a large table is drawn whole', () => {
  const chapter = '## Title\n\nSome **bold** words and [a link](/a).\n\n- one\n- two\n\n';
  const row = `${'| cell '.repeat(8)}|\n`;
  const text = `${chapter.repeat(40)}${row}${'|-'.repeat(8)}|\n${row.repeat(100)}\n**end**`;
  expect(styleOf(text, 'end')).toMatchObject({ fontFamily: FONT_BOLD });
});
