import type { TranslationTable } from '../translationTable';

export const fr: TranslationTable = {};
