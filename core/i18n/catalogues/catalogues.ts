import type { Locale } from '../locale';
import type { TranslationTable } from '../translationTable';
import { additions } from './additions';
import { controlLabels } from './controlLabels';
import { de } from './de';
import { en } from './en';
import { fr } from './fr';
import { frShared } from './frShared';

/** Each language's layers, lowest first. French is also what the other two fall back to. */
export const baseCatalogues: Record<Locale, TranslationTable[]> = {
  fr: [controlLabels.fr, additions.fr, frShared, fr],
  en: [controlLabels.en, additions.en, en],
  de: [controlLabels.de, additions.de, de],
};
