import { writeToClipboard } from '../device/clipboard';
import type { Translate } from '../i18n/TranslationProvider';
import { DropDownHolder } from './dialogs/DropDownHolder';

/** Copies the text and says so. */
export function copyToClipboard(text: string, t: Translate) {
  writeToClipboard(text).then(
    () => DropDownHolder.showNeutralMessage(t('common-content-copied')),
    () => DropDownHolder.showErrorMessage(t('error-interjection-default'), t('error-default')),
  );
}
