import { preferredLocales } from '../device/locales';
import { getLanguageFromLocales } from './accountLanguage';
import { getLocale } from './locale';

jest.mock('../device/locales');

test.each([
  ['fr-CA', 'fr', 'french'],
  ['ar-MA', 'fr', 'english'],
  ['de-CH', 'de', 'german'],
  ['de-DE', 'de', 'english'],
  ['es-ES', 'en', 'english'],
  ['es', 'en', 'spanish'],
  ['pt-BR', 'en', 'spanish'],
])('a phone set to %s shows %s and signs up as %s', (languageTag, locale, language) => {
  const languageCode = languageTag.slice(0, 2);
  jest.mocked(preferredLocales).mockReturnValue([{ languageTag, languageCode }]);
  expect(getLocale()).toBe(locale);
  expect(getLanguageFromLocales()).toBe(language);
});

test('a phone without preferred languages shows English', () => {
  jest.mocked(preferredLocales).mockReturnValue([]);
  expect(getLocale()).toBe('en');
  expect(getLanguageFromLocales()).toBe('english');
});
