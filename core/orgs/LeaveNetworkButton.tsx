/*
 * Runs the dialogue for leaving an organization or a sphere, while the caller supplies the
 * requests and the wording. Pressing the button opens a warning, and confirming it calls onLeave.
 * Success leads home; a refusal opens an error, or the choice of a successor, whose appointment is
 * followed by a second attempt to leave.
 */
import { useNavigation } from '@react-navigation/native';
import { getErrorMessage } from '../api/errorMessages';
import type { StoredError } from '../api/errors';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { TransparentButton } from '../ui/buttons/TransparentButton';
import type { SelectNewUserRouteParams } from '../ui/dialogs/SelectNewUser';
import { showFailure } from '../ui/dialogs/showFailure';
import { goHome } from '../ui/routes/goHome';
import { openRoute } from '../ui/routes/openRoute';
import { usePlace } from '../ui/routes/usePlace';

type Props = {
  label: string;
  warning: string;
  /** How the platform refuses the last administrator. */
  lastAdminWord: string;
  successorDialog: Omit<SelectNewUserRouteParams, 'onPress'>;
  isBusy: boolean;
  onLeave: (onLeft: () => void, onRefused: (refusal: StoredError) => void) => void;
  onAppoint: (login: string, after: () => void) => void;
};

/** The way out of an organization or a sphere. Its last administrator names the next one first. */
export function LeaveNetworkButton({
  label,
  warning,
  lastAdminWord,
  successorDialog,
  isBusy,
  onLeave,
  onAppoint,
}: Props) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const markPlace = usePlace();

  // A fresh attempt marks the place where it starts. The attempt after an appointment passes the
  // first mark on, so the whole sequence is tied to one place.
  function leave(isHere = markPlace()) {
    onLeave(
      () => isHere() && goHome(navigation),
      (refusal) => onRefused(refusal, isHere),
    );
  }

  function onRefused(refusal: StoredError, isHere: () => boolean) {
    // Away from that place no dialog is opened over another screen; the failure is merely
    // reported.
    if (!isHere()) return showFailure(refusal, t);
    if (refusal.message !== lastAdminWord) {
      const message = getErrorMessage(refusal, t);
      return openRoute(navigation, 'AlertModal', { type: 'ERROR', message });
    }
    openRoute(navigation, 'SelectNewUserModal', {
      ...successorDialog,
      // Leaving waits for onAppoint to call back, because the platform would refuse again while
      // there is no other administrator.
      onPress: ({ key: login }) => onAppoint(login, () => leave(isHere)),
    });
  }

  const warn = () =>
    openRoute(navigation, 'AlertModal', {
      type: 'WARNING',
      message: warning,
      withCancelButton: true,
      // Wrapped so that no argument of onPress can land in isHere.
      onPress: () => leave(),
    });

  return <TransparentButton label={label} iconName="open-sphere" loading={isBusy} onPress={warn} />;
}
