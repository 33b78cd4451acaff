import type { Locale } from '../locale';
import type { TranslationTable } from '../translationTable';
import { controlLabels } from './controlLabels';
import { de } from './de';
import { en } from './en';
import { fr } from './fr';
import { frShared } from './frShared';

/** Texts that screens ask for and the three tables lack. */
const additions: Record<Locale, TranslationTable> = {
  fr: {
    'error-sphere-max-limit': 'Cette organisation a atteint son nombre maximal de sphères.',
    organization: 'Organisation',
    sphere: 'Sphère',
  },
  en: {
    'error-sphere-max-limit': 'This organization has reached its maximum number of spheres.',
    organization: 'Organization',
    sphere: 'Sphere',
  },
  de: {
    'error-sphere-max-limit': 'Diese Organisation hat ihre maximale Anzahl an Sphären erreicht.',
    organization: 'Organisation',
    sphere: 'Sphäre',
  },
};

/** Each language's layers, lowest first. French is also what the other two fall back to. */
export const baseCatalogues: Record<Locale, TranslationTable[]> = {
  fr: [controlLabels.fr, additions.fr, frShared, fr],
  en: [controlLabels.en, additions.en, en],
  de: [controlLabels.de, additions.de, de],
};
