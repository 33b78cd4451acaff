import { recordError } from '../device/crashReports';
import type { Translate } from '../i18n/TranslationProvider';
import { COLOR_BLACK_DEFAULT } from '../theme/theme';
import { convertText } from './conversion';
import { parseBoxMessage, parseWelcomeMessage } from './markers';
import type { RichNode } from './richText';

const PLAIN = { accent: COLOR_BLACK_DEFAULT, textColor: COLOR_BLACK_DEFAULT, roles: [] };

function wordsOf(node: RichNode | string): string {
  if (typeof node === 'string') return node;
  if (!('children' in node)) return '';
  return node.children.map(wordsOf).join(node.kind === 'text' ? '' : ' ');
}

/** The words of the posts that the feed draws as cards of their own. */
function wordsOfCard(text: string, t: Translate): string | undefined {
  const welcome = parseWelcomeMessage(text);
  if (welcome) return `${welcome.fullname} ${t('trune-welcome')}`;
  const file = parseBoxMessage(text);
  return file && `@${file.login} ${t('box-file-added')} ${file.fileName}`;
}

function wordsOfText(text: string, t: Translate): string {
  try {
    return convertText(text, PLAIN, t).map(wordsOf).join(' ');
  } catch (failure) {
    recordError('MARKDOWN_ERROR', String(failure));
    return text;
  }
}

/** A written text as the feed reads it, without its look and its line breaks. */
export const toOneLine = (text: string, t: Translate) =>
  (wordsOfCard(text, t) ?? wordsOfText(text, t)).replace(/\s+/g, ' ').trim();
