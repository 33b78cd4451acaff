import type { TranslationTable } from '../translationTable';

export const de: TranslationTable = {};
