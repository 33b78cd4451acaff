import type { Translate } from '../../i18n/TranslationProvider';
import { askPlatform } from '../../store/askPlatform';
import type { AppDispatch } from '../../store/store';
import { DropDownHolder } from '../../ui/dialogs/DropDownHolder';

export const ReportReason = { spam: 1, compromise: 2, abusive: 3 } as const;

/** Refused or lost, the user hears of it: else they believe the report was made. */
function report(t: Translate, url: string, params: Record<string, unknown>, onMade?: () => void) {
  return (dispatch: AppDispatch) =>
    dispatch(askPlatform({ url, method: 'POST', params })).then(onMade, () =>
      DropDownHolder.showErrorMessage(t('error-interjection-default'), t('report-failed')),
    );
}

/** For posts and comments alike. */
export const reportTrune = (t: Translate, truneId: number, type: number, message: string) =>
  report(t, '/trune/report', { trune_id: truneId, type, message });

export const reportProfile = (t: Translate, login: string, message: string) =>
  report(t, '/person/report', { login, message }, () =>
    DropDownHolder.showSuccessMessage(t('report-success')),
  );
