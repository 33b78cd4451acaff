import type { Translate } from '../../i18n/TranslationProvider';

/** What screen readers call a control that shows this glyph alone, unless its owner says it better. */
export function controlLabel(t: Translate, glyph: string | undefined): string | undefined {
  return (glyph && t(`control-${glyph}`, { defaultValue: '' })) || undefined;
}
