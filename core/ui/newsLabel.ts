import type { Translate } from '../i18n/TranslationProvider';

/** What screen readers say of something that wears a count: its name first. */
export function newsLabel(t: Translate, name: string, count = 0) {
  if (count <= 0) return name;
  return `${name}, ${t(count === 1 ? 'news-count-one' : 'news-count-other', { number: count })}`;
}
