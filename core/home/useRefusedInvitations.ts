import { useEffect } from 'react';
import { getErrorMessage } from '../api/errorMessages';
import { showSystemAlert } from '../device/systemAlert';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { useAppDispatch, useAppSelector } from '../store/hooks';
import { miscActions } from '../tables/appli';

/** Says why the platform refused the answer to an invitation, from whichever screen or link it came. */
export function useRefusedInvitations() {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const error = useAppSelector(({ invitations }) => invitations.error);
  useEffect(() => {
    if (!error) return;
    const clear = () => dispatch(miscActions.clearError());
    showSystemAlert('', getErrorMessage(error, t), [{ text: 'OK', onPress: clear }]);
  }, [error, t, dispatch]);
}
