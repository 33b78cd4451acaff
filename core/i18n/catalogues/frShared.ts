import type { TranslationTable } from '../translationTable';

export const frShared: TranslationTable = {};
