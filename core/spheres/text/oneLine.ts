import type { Translate } from '../../i18n/TranslationProvider';
import { COLOR_BLACK_DEFAULT } from '../../theme/theme';
import { convertText } from './conversion';
import type { RichNode } from './richText';

const PLAIN = { accent: COLOR_BLACK_DEFAULT, textColor: COLOR_BLACK_DEFAULT, roles: [] };

function wordsOf(node: RichNode | string): string {
  if (typeof node === 'string') return node;
  if (!('children' in node)) return '';
  return node.children.map(wordsOf).join(node.kind === 'text' ? '' : ' ');
}

/** A written text as the feed reads it, without its look and its line breaks. */
export const toOneLine = (text: string, t: Translate) =>
  convertText(text, PLAIN, t).map(wordsOf).join(' ').replace(/\s+/g, ' ').trim();
