import { createContext, type ReactNode, useContext, useMemo } from 'react';
import { utilLog } from '../device/logging';
import { baseCatalogues } from './catalogues/catalogues';
import type { Locale } from './locale';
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

let texts: TranslationTable = {};

const translate: Translate = (key, options = {}) => {
  const candidates = [key, ...(options.defaults ?? []).map(({ scope }) => scope)];
  const found = candidates.find((candidate) => Object.hasOwn(texts, candidate));
  const text = found === undefined ? options.defaultValue : texts[found];
  if (text === undefined) {
    log.warn(`Missing translation key: ${key}`);
    return `__${key}__`;
  }
  return fillPlaceholders(
    bindMarks(typeof text === 'string' ? text : pluralForm(text, options.count)),
    options,
  );
};

/** French puts blanks beside its marks, which stay on the line of the word that they belong to. */
const bindMarks = (text: string) =>
  text.replace(/« /g, '«\u00a0').replace(/ (?=[»?!:;])/g, '\u00a0');

function pluralForm(forms: Exclude<TranslationTable[string], string>, count: unknown): string {
  const form = { 0: forms.zero, 1: forms.one }[Number(count)];
  return form ?? forms.other ?? '';
}

function fillPlaceholders(text: string, values: TranslationOptions): string {
  return text.replace(/{{(.+?)}}/g, (_, name: string) => String(values[name] ?? ''));
}

const value: TranslationContextValue = {
  t: translate,
  getTranslation: translate,
  toNumber: (number, { precision }) =>
    number.toLocaleString('en-US', {
      minimumFractionDigits: precision,
      maximumFractionDigits: precision,
    }),
};

export const TranslationContext = createContext<TranslationContextValue | undefined>(undefined);

type Props = {
  customTranslations: Record<Locale, TranslationTable>;
  nativeLocale: Locale;
  children: ReactNode;
};

/**
 * Settles the app's texts: the catalogues, with the build's own on top, in the phone's language.
 * French lies beneath the other languages and fills their gaps.
 */
export function setTranslations(custom: Record<Locale, TranslationTable>, locale: Locale) {
  const french = [...baseCatalogues.fr, custom.fr];
  texts =
    locale === 'fr'
      ? mergeTables(...french)
      : mergeTables(...french, ...baseCatalogues[locale], custom[locale]);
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
