import { preferredLocales } from '../device/locales';

/** The interface's languages. */
export const LocaleKey = { fr: 'fr', en: 'en', de: 'de' } as const;
export type Locale = (typeof LocaleKey)[keyof typeof LocaleKey];

const FRENCH_READING_TAGS = ['ar-tn', 'ar-ma', 'ar-dz'];

/** The interface language: the phone's first language where the app has it, else English. */
export function getLocale(supported: readonly Locale[] = Object.values(LocaleKey)): Locale {
  const [first] = preferredLocales();
  if (!first) return LocaleKey.en;
  if (FRENCH_READING_TAGS.includes(first.languageTag.toLowerCase())) return LocaleKey.fr;
  return supported.find((locale) => locale === first.languageCode) ?? LocaleKey.en;
}
