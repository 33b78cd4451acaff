import { preferredLocales } from '../device/locales';

/** The languages an account can have, by the words the platform knows them by. */
export const Languages = {
  ENGLISH: 'english',
  FRENCH: 'french',
  SPANISH: 'spanish',
  GERMAN: 'german',
  ITALIAN: 'italian',
  POLISH: 'polish',
  SWEDISH: 'swedish',
  ESTONIAN: 'estonian',
  ROMANIAN: 'romanian',
  HUNGARIAN: 'hungarian',
  DUTCH: 'dutch',
  PORTUGUESE: 'portuguese',
} as const;
export type Language = (typeof Languages)[keyof typeof Languages];

/** Whole locale tags only: a tag that isn't listed, such as de-de, makes an English account. */
const TAGS: [Language, string][] = [
  [Languages.FRENCH, 'ar-dz ar-tn fr-be fr-ca fr-ch fr-fr fr-lu fr french'],
  [
    Languages.SPANISH,
    'basque ca catalan en-tt es-ar es-bo es-cl es-co es-cr es-ec es-gt es-hn es-mx es-ni es-pa ' +
      'es-pe es-pr es-py es-sv es-uy es-ve es eu pt-br spanish',
  ],
  [Languages.GERMAN, 'de-at de-ch de-li de-lu de'],
  [Languages.ITALIAN, 'it'],
  [Languages.POLISH, 'pl'],
  [Languages.SWEDISH, 'sv'],
  [Languages.ESTONIAN, 'ee sx'],
  [Languages.ROMANIAN, 'ro-mo ro'],
  [Languages.HUNGARIAN, 'hu'],
  [Languages.DUTCH, 'nl-be nl'],
  [Languages.PORTUGUESE, 'pt'],
];

const LANGUAGE_BY_TAG = new Map(
  TAGS.flatMap(([language, tags]) => tags.split(' ').map((tag) => [tag, language] as const)),
);

/** The language of an account made on this phone. */
export function getLanguageFromLocales(): Language {
  const tag = preferredLocales()[0]?.languageTag.toLowerCase() ?? '';
  return LANGUAGE_BY_TAG.get(tag) ?? Languages.ENGLISH;
}
