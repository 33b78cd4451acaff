/*
 * Signs the user out at a press. While the session's loading flag is set, the button shows that it
 * is busy and further presses do nothing, so a second logout isn't dispatched.
 */
import { useTranslationContext } from '../i18n/TranslationProvider';
import { selectIsLoading } from '../session/auth';
import { loggedOutAsync } from '../session/signOut';
import { useAppDispatch, useAppSelector } from '../store/hooks';
import { TransparentButton } from '../ui/buttons/TransparentButton';

export function Logout() {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const isLeaving = useAppSelector(selectIsLoading);
  return (
    <TransparentButton
      label={t('accountNav-logout')}
      iconName="close-session"
      loading={isLeaving}
      onPress={() => isLeaving || dispatch(loggedOutAsync())}
    />
  );
}
