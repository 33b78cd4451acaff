/*
 * Gathers the changes a user can make to the account's addresses. Adding one and choosing the
 * primary go through a password dialog, removal through a plain confirmation, and resending starts
 * at once. All but the resend end in send, which reloads the account after the change. Removal and
 * resending run under a key for each address, which the cards read to show that they are busy.
 */
import { useNavigation } from '@react-navigation/native';
import { toStoredError } from '../../api/errors';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import type { AccountEmail } from '../../session/accountV2';
import { currentEpoch } from '../../session/sessionEpoch';
import { useAppDispatch } from '../../store/hooks';
import { press } from '../../store/press';
import { DropDownHolder } from '../../ui/dialogs/DropDownHolder';
import { showFailure } from '../../ui/dialogs/showFailure';
import { openRoute } from '../../ui/routes/openRoute';
import { changeAccount, loadAccount } from '../requests';

export const resending = ({ id }: AccountEmail) => `email confirmation ${id}`;
export const removing = ({ id }: AccountEmail) => `email removal ${id}`;

/** What may be done with the account's addresses, each behind its question. */
export function useEmailActions() {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const navigation = useNavigation();

  const send = async (change: ReturnType<typeof changeAccount>) => {
    // If the change fails, the reload is skipped and the failure goes to the caller. The reload
    // itself isn't awaited, so send ends as soon as the change is accepted.
    await dispatch(change);
    // Takes the place of a load that set out before the change, and would undo it.
    dispatch(loadAccount());
  };

  const askPassword = (work: (password: string) => Promise<unknown>) => {
    // Remembers which session opened the dialog. If it has ended by the time the failure arrives,
    // the message isn't shown to whoever is signed in then, but the failure is still thrown.
    const epoch = currentEpoch();
    // The dialog stays open for another try only when it hears of the failure.
    const onAccept = (password: string) =>
      work(password).catch((failure) => {
        if (epoch === currentEpoch()) showFailure(toStoredError(failure), t);
        throw failure;
      });
    openRoute(navigation, 'PasswordValidationModal', { onAccept });
  };

  return {
    add: (email: string, onAdded: () => void) =>
      askPassword((password) =>
        send(changeAccount('emailAdded', { email, password })).then(onAdded),
      ),

    makePrimary: ({ id }: AccountEmail) =>
      askPassword((password) => send(changeAccount('primaryEmailSet', { id, password }))),

    remove: (address: AccountEmail) =>
      openRoute(navigation, 'ValidationModal', {
        title: t('confirm-question'),
        description: t('email-deletion-confirmation-description'),
        // The press starts on acceptance, so the bin doesn't spin while the question is open.
        onAccept: () =>
          press(removing(address), () => send(changeAccount('emailDeleted', { id: address.id }))),
      }),

    resend: (address: AccountEmail) =>
      press(resending(address), async () => {
        // Doesn't use send: the account isn't reloaded after a resend. A failure skips the success
        // message.
        await dispatch(changeAccount('verificationEmailResent', { email: address.email }));
        DropDownHolder.showSuccessMessage(t('resend-email-confirmation'));
      }),
  };
}
