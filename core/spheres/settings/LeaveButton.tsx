import { useNavigation } from '@react-navigation/native';
import { useRef } from 'react';
import { TransparentButton } from '../../account/TransparentButton';
import { getErrorMessage, SPHERE_LAST_ADMIN } from '../../api/errorMessages';
import type { StoredError } from '../../api/errors';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch } from '../../store/hooks';
import { useIsPressed } from '../../store/press';
import { showFailure } from '../../ui/dialogs/showFailure';
import { goHome } from '../../ui/routes/goHome';
import { openRoute } from '../../ui/routes/openRoute';
import { useMount } from '../../ui/useMount';
import { appointAdmin, appointing, leaveSphere, leaving } from './requests';

/** The way out of a sphere. Its last administrator names the next one first. */
export function LeaveButton({ externalId }: { externalId: string }) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const isLeaving = useIsPressed(leaving(externalId));
  const isAppointing = useIsPressed(appointing(externalId));
  // A late answer doesn't take somebody who has gone elsewhere away from there.
  const isOpen = useRef(true);
  useMount(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  });

  function leave() {
    dispatch(leaveSphere(externalId, () => isOpen.current && goHome(navigation), onRefused));
  }

  function onRefused(refusal: StoredError) {
    if (!isOpen.current) return showFailure(refusal, t);
    if (refusal.message !== SPHERE_LAST_ADMIN) {
      const message = getErrorMessage(refusal, t);
      return openRoute(navigation, 'AlertModal', { type: 'ERROR', message });
    }
    openRoute(navigation, 'SelectNewUserModal', {
      title: t('sphere-need-new-admin'),
      label: t('sphere-choice-new-admin'),
      sphereId: externalId,
      onPress: ({ key: login }) => dispatch(appointAdmin(externalId, login, leave)),
    });
  }

  const warn = () =>
    openRoute(navigation, 'AlertModal', {
      type: 'WARNING',
      message: t('alert-leave-sphere'),
      withCancelButton: true,
      onPress: leave,
    });

  return (
    <TransparentButton
      label={t('sphere-leave')}
      iconName="open-sphere"
      loading={isLeaving || isAppointing}
      onPress={warn}
    />
  );
}
