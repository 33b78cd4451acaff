export type PluralRecord = { zero?: string; one: string; other: string };

/** One language's texts: flat keys, each with a text or one text per plural form. */
export type TranslationTable = Record<string, string | Partial<PluralRecord>>;

/** Later tables win, key by key; plural records merge form by form. */
export function mergeTables(...tables: TranslationTable[]): TranslationTable {
  const merged: TranslationTable = {};
  for (const table of tables) {
    for (const [key, text] of Object.entries(table)) {
      const lower = merged[key];
      merged[key] =
        typeof lower === 'object' && typeof text === 'object' ? { ...lower, ...text } : text;
    }
  }
  return merged;
}
