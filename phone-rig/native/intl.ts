/*
 * Puts into the engine an Intl that formats nothing itself. A formatter only remembers its kind,
 * locales and options, and sends them with the method's name and arguments to the driver, whose
 * answer it returns.
 */
import { askDriver } from './driver.ts';
import { provide } from './engine.ts';

export const LOCALE = { languageTag: 'fr-FR', languageCode: 'fr' };

const asker = (kind: string, locales: unknown, options: unknown) => (method: string) => {
  return (...args: unknown[]) =>
    askDriver('intl', kind, locales ?? LOCALE.languageTag, options, method, args);
};

/** Callable with `new` and without. */
function intlClass(kind: string, method: string) {
  return function IntlClass(locales: unknown, options: unknown) {
    const ask = asker(kind, locales, options);
    // A constructor that returns an object gives out that object and not `this`, so `new` makes no
    // difference.
    return { [method]: ask(method), resolvedOptions: ask('resolvedOptions') };
  };
}

/** The phones' Intl has these three and no more. */
export function installIntl() {
  provide({
    Intl: {
      Collator: intlClass('Collator', 'compare'),
      DateTimeFormat: intlClass('DateTimeFormat', 'format'),
      NumberFormat: intlClass('NumberFormat', 'format'),
    },
  });
  Object.assign(Number.prototype, {
    toLocaleString(locales: unknown, options: unknown) {
      return asker('NumberFormat', locales, options)('format')(Number(this));
    },
  });
}
