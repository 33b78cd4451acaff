/*
 * Fits the general leave button to a sphere, giving it the sphere's texts, the error that marks a
 * last administrator, and the two requests it may send: leaving, and appointing a successor.
 */
import { SPHERE_LAST_ADMIN } from '../../api/errorMessages';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { LeaveNetworkButton } from '../../orgs/LeaveNetworkButton';
import { useAppDispatch } from '../../store/hooks';
import { useIsPressed } from '../../store/press';
import { appointAdmin, appointing, leaveSphere, leaving } from './requests';

export function LeaveButton({ externalId }: { externalId: string }) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const isLeaving = useIsPressed(leaving(externalId));
  // Either request makes the button busy, so neither can be started from it while the other runs.
  // The keys must be the ones the requests carry as meta.press.
  const isAppointing = useIsPressed(appointing(externalId));
  return (
    <LeaveNetworkButton
      label={t('sphere-leave')}
      warning={t('alert-leave-sphere')}
      lastAdminWord={SPHERE_LAST_ADMIN}
      successorDialog={{
        title: t('sphere-need-new-admin'),
        label: t('sphere-choice-new-admin'),
        sphereId: externalId,
      }}
      isBusy={isLeaving || isAppointing}
      onLeave={(onLeft, onRefused) => dispatch(leaveSphere(externalId, onLeft, onRefused))}
      onAppoint={(login, after) => dispatch(appointAdmin(externalId, login, after))}
    />
  );
}
