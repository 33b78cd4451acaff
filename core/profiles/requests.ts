import { bearer } from '../api/appRequestHeaders';
import { callApi } from '../api/callApi';
import type { ApiCallAction } from '../api/requestActions';
import type { Translate } from '../i18n/TranslationProvider';
import { DropDownHolder } from '../ui/dialogs/DropDownHolder';

/** Reports a person to the platform's moderators, and tells the user whether it arrived. */
export async function reportProfile(
  t: Translate,
  login: string,
  message = '',
  accessToken: string | null = null,
) {
  const { error } = await callApi('/person/report', { login, message }, bearer(accessToken));
  if (error) {
    DropDownHolder.showErrorMessage(t('error-interjection-default'), t('report-failed'));
    throw new Error(error.message);
  }
  DropDownHolder.showSuccessMessage(t('report-success'));
}

/** Loads the signed-in user's own public profile. */
export function loadProfile(params: { login: string }, id = 'default'): ApiCallAction {
  return {
    url: '/person/getMiniProfile',
    method: 'GET',
    params,
    types: { start: 'FETCH_MINI_PROFILE_START', error: 'FETCH_MINI_PROFILE_ERROR' },
    meta: {
      id,
      loadingAction: 'FETCH_MINI_PROFILE',
      normalize: (profile: object) => ({
        type: 'ADD_PROFILE',
        id,
        entity: { [id]: { ...profile, id } },
      }),
    },
  };
}
