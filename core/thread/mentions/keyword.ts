const LAST_WORD_WITH_AT = /(?:^|\s)(@\S*)$/;
const KEYWORD = /(?<![\p{L}\p{M}\p{N}_])@{1,2}[\p{L}\p{M}\p{N}_-]*/gu;

/**
 * The mention that is being written at the text's end, "@" or "@@" included. Only the text counts,
 * never the last key: keyboards replace whole words, and people paste.
 */
export function findKeyword(text: string): { keyword: string; start: number } | undefined {
  const word = LAST_WORD_WITH_AT.exec(text)?.[1] ?? '';
  const match = [...word.matchAll(KEYWORD)].at(-1);
  return match && { keyword: match[0], start: text.length - word.length + match.index };
}

export function insertMention(text: string, mention: string): string {
  return `${text.slice(0, findKeyword(text)?.start)}${mention} `;
}
