import MarkdownIt, { type StateInline } from 'markdown-it';
import { getEmoji } from './emoji';

const PERSON = /@[\w.-]*\w/y;
const GROUP = /@@[^\s.,;:!?()<>"*@]+(?:\.[^\s.,;:!?()<>"*@]+)*/y;
const SHORT_CODE = /:([\w+-]{1,40}):/y;

/** What a text's conversion knows beside it: the role mentions it may hold, as single words. */
export type ConverterEnv = { roleMentions: string[] };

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

export const markdownConverter = new MarkdownIt({
  html: true,
  xhtmlOut: true,
  linkify: true,
  breaks: true,
});
markdownConverter.linkify.set({ fuzzyLink: true });
markdownConverter.inline.ruler.push('mention', mention);
markdownConverter.inline.ruler.push('emoji', emoji);
