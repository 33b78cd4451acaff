import type { Translate } from '../../i18n/TranslationProvider';
import { getErrorMessage } from '../../session/errorMessages';
import type { StoredError } from '../../store/errors';
import { DropDownHolder } from './DropDownHolder';

/** Says in a banner why something has failed. */
export function showFailure(failure: StoredError, t: Translate) {
  DropDownHolder.showErrorMessage(t('error-interjection-default'), getErrorMessage(failure, t));
}
