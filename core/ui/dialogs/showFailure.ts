import { getErrorMessage } from '../../api/errorMessages';
import type { StoredError } from '../../api/errors';
import type { Translate } from '../../i18n/TranslationProvider';
import { DropDownHolder } from './DropDownHolder';

/** Says in a banner why something has failed. */
export function showFailure(failure: StoredError, t: Translate) {
  DropDownHolder.showErrorMessage(t('error-interjection-default'), getErrorMessage(failure, t));
}
