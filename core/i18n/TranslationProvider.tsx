import { I18n, type TranslateOptions } from 'i18n-js';
import { createContext, type ReactNode, useContext, useMemo } from 'react';
import { utilLog } from '../device/logging';
import { baseCatalogues } from './catalogues/catalogues';
import { type Locale, LocaleKey } from './locale';
import { mergeTables, type TranslationTable } from './translationTable';

/** `count` picks a plural form; every other name fills the placeholder of that name. */
export type TranslationOptions = {
  count?: number | string;
  defaultValue?: string;
  defaults?: { scope: string }[];
  [placeholder: string]: unknown;
};

export type Translate = (key: string, options?: TranslationOptions) => string;

export type TranslationContextValue = {
  t: Translate;
  getTranslation: Translate;
  toNumber: (value: number, options: { precision: number }) => string;
};

const log = utilLog('i18n');

const i18n = new I18n({}, { defaultLocale: LocaleKey.fr, enableFallback: true });
i18n.missingPlaceholder = () => '';
i18n.missingBehavior = 'underscores';
i18n.missingTranslation.register('underscores', (_i18n, scope) => {
  log.warn(`Missing translation key: ${scope}`);
  return `__${scope}__`;
});

const translate: Translate = (key, options) => i18n.t(key, options as TranslateOptions);

const value: TranslationContextValue = {
  t: translate,
  getTranslation: translate,
  toNumber: (number, { precision }) =>
    i18n.formatNumber(number, { precision, delimiter: ',', separator: '.', format: '%n' }),
};

export const TranslationContext = createContext<TranslationContextValue | undefined>(undefined);

type Props = {
  customTranslations: Record<Locale, TranslationTable>;
  nativeLocale: Locale;
  children: ReactNode;
};

/** Settles the app's texts: the catalogues, with the build's own on top, in the phone's language. */
export function setTranslations(custom: Record<Locale, TranslationTable>, locale: Locale) {
  i18n.translations = {
    fr: mergeTables(...baseCatalogues.fr, custom.fr),
    en: mergeTables(...baseCatalogues.en, custom.en),
    de: mergeTables(...baseCatalogues.de, custom.de),
  };
  i18n.locale = locale;
  return value;
}

export function TranslationProvider({ customTranslations, nativeLocale, children }: Props) {
  const context = useMemo(
    () => setTranslations(customTranslations, nativeLocale),
    [customTranslations, nativeLocale],
  );
  return <TranslationContext value={context}>{children}</TranslationContext>;
}

export function useTranslationContext(): TranslationContextValue {
  const context = useContext(TranslationContext);
  if (!context) {
    throw new Error('TranslationContext must be used within an TranslationContextProvider');
  }
  return context;
}
