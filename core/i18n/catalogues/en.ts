import type { TranslationTable } from '../translationTable';

export const en: TranslationTable = {};
