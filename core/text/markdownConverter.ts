import MarkdownIt, { type StateBlock, type StateInline } from 'markdown-it';
import { getEmoji } from './emoji';

const PERSON = /@[\w.-]*\w/y;
const GROUP = /@@[^\s.,;:!?()<>"*@]+(?:\.[^\s.,;:!?()<>"*@]+)*/y;
const SHORT_CODE = /:([\w+-]{1,40}):/y;

/** A table's cell or a paragraph takes three. */
const MOST_TOKENS = 4000;

/** What a text's conversion knows beside it. */
export type ConverterEnv = {
  /** Those that the text may hold, as single words. */
  roleMentions: string[];
  /** The conversion leaves here the lines that were too many for it. */
  unconverted?: string;
};

function readAt(pattern: RegExp, { src, pos, posMax }: StateInline) {
  pattern.lastIndex = pos;
  const found = pattern.exec(src);
  return found && pattern.lastIndex <= posMax ? found : undefined;
}

/** Makes a link of "@login", "@@group" and "@@role-label". Inside an address an at sign is none. */
function mention(state: StateInline, isSilent: boolean) {
  const { src, pos, posMax, linkLevel } = state;
  if (src[pos] !== '@' || linkLevel > 0 || /[\w/@]/.test(src[pos - 1] ?? '')) return false;
  const { roleMentions = [] } = state.env as Partial<ConverterEnv>;
  const [word] = [
    (readAt(PERSON, state) ?? readAt(GROUP, state))?.[0] ?? '',
    ...roleMentions.filter((role) => src.startsWith(role, pos) && pos + role.length <= posMax),
  ].sort((one, other) => other.length - one.length);
  if (!word) return false;
  if (!isSilent) {
    state.push('link_open', 'a', 1).attrSet('class', 'mention');
    state.push('text', '', 0).content = word;
    state.push('link_close', 'a', -1);
  }
  state.pos += word.length;
  return true;
}

function emoji(state: StateInline, isSilent: boolean) {
  const [written, code = ''] = readAt(SHORT_CODE, state) ?? [];
  const character = getEmoji(code);
  // Between digits the colons are a clock's or a scale's.
  if (!written || !character || /\d/.test(state.src[state.pos - 1] ?? '')) return false;
  if (!isSilent) state.pending += character;
  state.pos += written.length;
  return true;
}

/** A table fills its short rows with empty cells: a few hundred characters can ask for 65,000. */
function enough(state: StateBlock, line: number, endLine: number, isSilent: boolean) {
  if (state.tokens.length < MOST_TOKENS) return false;
  if (isSilent) return true;
  (state.env as ConverterEnv).unconverted ??= state.src.split('\n').slice(line).join('\n');
  state.line = endLine;
  return true;
}

export const markdownConverter = new MarkdownIt({
  html: true,
  xhtmlOut: true,
  linkify: true,
  breaks: true,
});
markdownConverter.linkify.set({ fuzzyLink: true });
// Before each of its rows a table asks the rules that end a quotation.
markdownConverter.block.ruler.before('table', 'enough', enough, { alt: ['blockquote', 'list'] });
markdownConverter.inline.ruler.push('mention', mention);
markdownConverter.inline.ruler.push('emoji', emoji);
