import { getLocales } from 'expo-localization';

export type DeviceLocale = { languageTag: string; languageCode: string };

/** The languages the phone's owner prefers, most preferred first. */
export function preferredLocales(): DeviceLocale[] {
  return getLocales().map(({ languageTag, languageCode }) => ({
    languageTag,
    languageCode: languageCode ?? '',
  }));
}

export function deviceTimeZone(): string {
  return Intl.DateTimeFormat().resolvedOptions().timeZone;
}
