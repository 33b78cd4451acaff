import { setTranslations } from './TranslationProvider';

const custom = {
  fr: {
    welcome: 'Bonjour {{name}}, {{name}} !',
    refused: '{{arg-1}} sur {{arg-2}}',
    'kind-0': 'Autre',
    days: { one: '{{count}} jour', other: '{{count}} jours' },
    'only-french': 'Seulement ici',
    quoted: 'Dans « {{name}} »',
  },
  en: {
    welcome: 'Hello {{name}}, {{name}}!',
    guests: { zero: 'Nobody', one: '{{count}} guest', other: '{{count}} guests' },
    days: { other: '{{count}} days' },
  },
  de: {},
};

test.each([
  ['en', 'welcome', { name: 'Zoé' }, 'Hello Zoé, Zoé!'],
  ['en', 'welcome', undefined, 'Hello , !'],
  ['en', 'refused', { 'arg-1': '{{arg-2}} $&', 'arg-2': 3 }, '{{arg-2}} $& sur 3'],
  ['en', 'only-french', undefined, 'Seulement ici'],
  ['en', 'guests', { count: 0 }, 'Nobody'],
  ['en', 'guests', { count: 1 }, '1 guest'],
  ['en', 'guests', { count: 2 }, '2 guests'],
  ['en', 'days', { count: 0 }, '0 days'],
  ['en', 'days', { count: 1 }, '1 jour'],
  [
    'en',
    'kind-9',
    { defaults: [{ scope: 'kind-8' }, { scope: 'kind-0' }], defaultValue: '' },
    'Autre',
  ],
  ['en', 'no-such-key', { defaultValue: '' }, ''],
  [
    'en',
    'no-such-{{name}}',
    { defaults: [{ scope: 'neither' }], name: 'x' },
    '__no-such-{{name}}__',
  ],
  ['en', 'constructor', undefined, '__constructor__'],
  ['fr', 'welcome', { name: 'Zoé' }, 'Bonjour Zoé, Zoé\u00a0!'],
  ['fr', 'quoted', { name: 'Le port' }, 'Dans «\u00a0Le port\u00a0»'],
  ['fr', 'guests', { count: 2 }, '__guests__'],
  ['de', 'reportModal-report', undefined, 'signaler'],
] as const)('%s %s %j reads "%s"', (locale, key, options, text) => {
  const { t } = setTranslations(custom, locale);
  expect(t(key, options as Parameters<typeof t>[1])).toBe(text);
});

test.each([
  [1000, 0, '1,000'],
  [-1234567.891, 2, '-1,234,567.89'],
  [12, 0, '12'],
])('the number %d with %d decimals reads %s in every language', (number, precision, text) => {
  for (const locale of ['fr', 'en', 'de'] as const) {
    expect(setTranslations(custom, locale).toNumber(number, { precision })).toBe(text);
  }
});
