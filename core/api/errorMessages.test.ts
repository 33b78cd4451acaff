/*
 * Checks which text a user is shown for an error, using a small English catalogue. The message of
 * a refusal picks the entry and its data fills the placeholders.
 */
import { LocaleKey } from '../i18n/locale';
import { setTranslations } from '../i18n/TranslationProvider';
import { getErrorMessage } from './errorMessages';
import { DomainError, NetworkError, toStoredError } from './errors';

const texts = {
  'error-default': 'Something went wrong',
  'error-no-connexion': 'No network',
  'error-need_new_admin': 'Choose an admin for {{arg-1}}',
  'error-you-are-excluded': 'Excluded until {{data}}',
  'error-blocked': 'Ask [{{arg-2}}]({{arg-1}}) or {{arg-1}}',
};
/**
 * The other languages are empty, so the expected texts can come only from the English entries.
 */
const { t } = setTranslations({ fr: {}, de: {}, en: texts }, LocaleKey.en);

const refusal = (message: string, data?: unknown) => new DomainError({ code: 1, message, data });

// A stored error reads the same as the original. Links are reduced to their label and "mailto:" is
// dropped. An unknown message or no error gives the default text, and a network failure never
// shows its technical message.
test.each([
  [refusal('need_new_admin', ['Cycling']), 'Choose an admin for Cycling'],
  [toStoredError(refusal('need_new_admin', ['Cycling'])), 'Choose an admin for Cycling'],
  [refusal('you-are-excluded', ['Monday']), 'Excluded until Monday'],
  [refusal('blocked', ['mailto:help@a.test', 'Help']), 'Ask Help or help@a.test'],
  [refusal('never-heard-of'), 'Something went wrong'],
  [new NetworkError(new Error('timeout of 3.5 s'), '/a'), 'No network'],
  [undefined, 'Something went wrong'],
])('%s is told as "%s"', (error, text) => {
  expect(getErrorMessage(error, t)).toBe(text);
});
