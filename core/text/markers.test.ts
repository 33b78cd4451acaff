/*
 * Holds the marker readers to plain patterns that serve as the measure, then checks references,
 * web addresses and issue keys on hand-made texts. The two tests under describe.each run for every
 * row of MARKERS. The last test fills in the shared NativeConfig and leaves it so, which means
 * that a test in need of no tracker has to run before it.
 */
import { NativeConfig } from '../config/nativeConfig';
import {
  getUrlsFromString,
  issueKeyOf,
  parseBoxMessage,
  parseEventReminderMessage,
  parseMessageUri,
  parseTaskReminderMessage,
  parseTaskStatusComment,
  parseWelcomeMessage,
  replaceIssueKeys,
} from './markers';

/** Each marker beside the pattern that says the same, but is too slow for a long text. */
const MARKERS = [
  ['[[task_reminder::', parseTaskReminderMessage, /\[\[task_reminder::(.*):::(.*):::(.*):::(.*)]]/],
  [
    '[[event_reminder::',
    parseEventReminderMessage,
    /\[\[event_reminder::(.*):::(.*):::(.*):::(.*):::(.*)]]/,
  ],
  [
    '[[box_file_added|',
    parseBoxMessage,
    /\[\[box_file_added(?:\||::)(.*)(?:\||:::)(.*)(?:\||:::)(.*)(?:\||:::)(.*)]]/,
  ],
  [
    '[[update_task_status|',
    parseTaskStatusComment,
    /\[\[update_task_status\|([^\]]+?)\|([^\]]+?)\|([^\]]+?)]]/,
  ],
  ['[[welcome:', parseWelcomeMessage, /\[\[welcome:([^\]]+?):([^\]]+?)]]/],
] as const;

describe.each(MARKERS)('%s', (opening, read, pattern) => {
  test('is parted as its pattern parts it', () => {
    // Separators and brackets are listed more than once, or in several lengths, to make texts that
    // nearly match as well as some that do.
    const pieces = [opening, 'a', 'b', ':', ':::', ':::', ':::', '|', '|', ']', ']]', '\n'];
    let seed = 1;
    const piece = () => {
      // A fixed seed gives the same texts on every run. The first step makes 48271, whose
      // remainder by 12 is 7, so the first piece is "|". The products stay below 2^53 and thus
      // exact.
      seed = (seed * 48271) % 2147483647;
      return pieces[seed % pieces.length];
    };
    const texts = Array.from(
      { length: 2000 },
      () => `${opening}${Array.from({ length: 11 }, piece).join('')}]]`,
    );
    const expected = texts.map((text) => pattern.exec(text)?.slice(1) ?? []);
    // Without this the comparison could pass with nothing but empty lists on both sides.
    expect(expected.filter((fields) => fields.length > 0).length).toBeGreaterThan(20);
    // Compares the values in the order of the reader's field names, so that order must follow the
    // pattern's groups.
    expect(texts.map((text) => Object.values(read(text) ?? {}))).toEqual(expected);
  });

  test('gives up at once on a text made to keep it busy', () => {
    // 20,000 openings and no closing bracket: a reader that tried every way to part them wouldn't
    // finish in reasonable time.
    expect(read(`${opening}:::|`.repeat(20_000))).toBeUndefined();
  });
});

test('a reference to a post runs to the last colon of its line, however often it is read', () => {
  // Read twice because a shared pattern with the "g" flag would start the second search where the
  // first ended.
  for (const _ of [1, 2]) {
    expect(parseMessageUri('see trune:abc123:45')).toEqual({
      externalId: 'abc123',
      messageId: '45',
    });
  }
  expect(parseMessageUri('trune:abc123:45 so: no')).toEqual({
    externalId: 'abc123:45 so',
    messageId: '',
  });
});

test('addresses are found bare and in parentheses', () => {
  // The comma belongs to the characters of an address and stays. The address of c.org is left out,
  // as a parenthesis closes after it but none opens before it.
  const text = 'www.a.org, [b](https://b.org/?q=1) http://c.org) ![d](http://d.org)\nhttp://e.org';
  expect(getUrlsFromString(text)).toEqual([
    'www.a.org,',
    'https://b.org/?q=1',
    'http://d.org',
    'http://e.org',
  ]);
});

test.each([
  ['see:www.a.org\twww. http://', ['www.a.org']],
  ['(see www.a.org) (:www.b.org) "www.c.org" [www.d.org]', []],
  ['(https://a.org/?to=www.b.org)www.c.org', ['https://a.org/?to=www.b.org', 'www.c.org']],
])('in %j the addresses are %j', (text, addresses) => {
  expect(getUrlsFromString(text)).toEqual(addresses);
});

test('a text made to keep the finder of addresses busy is read in one pass', () => {
  const began = performance.now();
  // One run of 200,000 characters, dropped in the end because a quotation mark follows it.
  expect(getUrlsFromString(`${'www.'.repeat(50_000)}"`)).toEqual([]);
  expect(performance.now() - began).toBeLessThan(2000);
});

test("an issue's key counts where it stands by itself", () => {
  const mark = (text: string) => replaceIssueKeys(text, (key) => `<${key}>`);
  // No projects are set yet, so the text comes back as it is.
  expect(mark('APP-1')).toBe('APP-1');
  Object.assign(NativeConfig, {
    ISSUE_TRACKER_HOST: 'bugs.example',
    ISSUE_TRACKER_KEYS: 'APP, WEB',
  });
  // Case doesn't matter, and a comma or full stop may follow. A parenthesis or "#" before the key,
  // or a letter after it, rules it out.
  expect(mark('APP-1,web-22. (APP-3) #APP-4 APP-55a')).toBe(
    '<APP-1>,<web-22>. (APP-3) #APP-4 APP-55a',
  );
  expect(issueKeyOf('https://bugs.example/browse/WEB-2')).toBe('WEB-2');
  expect(issueKeyOf('https://bugs.example/browse/WEB-2/more')).toBeUndefined();
});
