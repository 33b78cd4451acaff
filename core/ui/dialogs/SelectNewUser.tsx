/*
 * Lets the user pick one person in a dialog and hands that person to the `onPress` of the route
 * parameters. Pressing the form opens the search list, whose answer lands in local state; until
 * someone is chosen, the accept button stays disabled. Accepting passes the callback to `close`
 * instead of calling it directly, while declining closes without reporting anything.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { selectAccountLogin } from '../../session/account';
import { useAppSelector } from '../../store/hooks';
import { DoubleButton } from '../buttons/DoubleButton';
import { SelectForm } from '../forms/SelectForm';
import { Size, Spacer } from '../layout/Spacer';
import { openRoute } from '../routes/openRoute';
import { type ScreenProps, useClosing } from '../routes/useClosing';
import { DialogCard, DialogText, DialogTitle } from './DialogCard';
import { Modal } from './Modal';

/** A person as the people search hands them over: `key` is the login. */
export type PersonEntry = { key: string; value: string };

export type SelectNewUserRouteParams = {
  title: string;
  description?: string;
  label?: string;
  /** Whose people are searched. */
  orgId?: number;
  sphereId?: string;
  onPress: (person: PersonEntry) => void;
};

/** Picks the person who takes over from the last administrator. */
export function SelectNewUser({ route }: ScreenProps<SelectNewUserRouteParams>) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const { close } = useClosing();
  const me = useAppSelector(selectAccountLogin);
  const [person, setPerson] = useState<PersonEntry>();
  const { title, description, label, orgId, sphereId, onPress } = route.params;

  // The search covers the sphere only when `sphereId` is set and `orgId` isn't; with both or
  // neither, the scope is 'ORGANIZATION'. The user's own login goes along as `without`.
  const choose = () =>
    openRoute(navigation, 'SearchSelectorList', {
      title,
      searchParams: { scope: sphereId && !orgId ? 'SPHERE' : 'ORGANIZATION', category: 'people' },
      orgId,
      sphereId,
      without: me,
      // An empty answer leaves `chosen` undefined, which clears an earlier choice and disables the
      // accept button again. Otherwise both fields become strings, as `PersonEntry` demands: a key
      // of 42 is kept as '42'.
      action: ([chosen]) =>
        setPerson(chosen && { key: String(chosen.key), value: String(chosen.value) }),
    });

  return (
    <Modal onClose={() => close()}>
      <DialogCard
        footer={
          <DoubleButton
            textDecline={t('cancel')}
            textAccept={t('validate')}
            disabled={!person}
            decline={() => close()}
            accept={() => person && close(() => onPress(person))}
          />
        }
      >
        <DialogTitle>{title}</DialogTitle>
        <Spacer size={Size.XXL} />
        {!!description && <DialogText>{description}</DialogText>}
        {!!description && !!label && <Spacer size={Size.L} />}
        {!!label && <DialogText>{label}</DialogText>}
        <Spacer size={Size.L} />
        <SelectForm required value={person?.value} onPress={choose} />
      </DialogCard>
    </Modal>
  );
}
