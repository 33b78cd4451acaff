/*
 * Collects addresses in a draft that starts from the route's persons and replaces them through
 * setPersons when the user validates. Typed addresses and phone contacts share one selection, so
 * an address counts once wherever it was ticked. Closing without validating leaves the caller's
 * list as it was.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { baseStyles } from '../../theme/theme';
import { Button } from '../../ui/buttons/Button';
import { type ScreenProps, useClosing } from '../../ui/routes/useClosing';
import { ClosablePage } from '../components/ClosablePage';
import { PageTitle } from '../components/PageTitle';
import { AddEmailAddress } from './AddEmailAddress';
import { BottomBar } from './BottomBar';
import { isEmailAddress } from './emailAddress';
import { PhoneContacts } from './PhoneContacts';

export type InvitationModalRouteParams = {
  /** The addresses chosen so far. */
  persons: string[];
  setPersons: (persons: string[]) => void;
};

const INVALID = 'addMembers-invalid-address';

/**
 * A Set keeps the order of first insertion: adding b to [a, b] gives [a, b], adding c gives [a, b,
 * c].
 */
const withOnce = (list: string[], address: string) => [...new Set([...list, address])];

/** Gathers addresses: typed by hand, or from the phone's contacts. */
export function InvitationModal({ route }: ScreenProps<InvitationModalRouteParams>) {
  const { persons, setPersons } = route.params;
  const { t } = useTranslationContext();
  const { close } = useClosing();
  const [selected, setSelected] = useState(persons);
  // Only grows while the dialog is open. Unticking an address takes it out of selected but leaves
  // its row here.
  const [typed, setTyped] = useState(persons);
  const [text, setText] = useState('');
  const [error, setError] = useState<string>();
  const isBlank = text.trim() === '';
  const isInvalid = !isBlank && !isEmailAddress(text);

  const toggle = (address: string) =>
    setSelected((before) =>
      before.includes(address) ? before.filter((each) => each !== address) : [...before, address],
    );

  // Any edit clears the error, which returns at the earliest when the field is left or the text is
  // submitted.
  const type = (next: string) => {
    setText(next);
    setError(undefined);
  };

  // An address already ticked among the contacts isn't refused here, since only typed is searched.
  // It gets a row of its own and still occurs once in selected.
  const add = () => {
    if (isBlank) return;
    if (isInvalid) return setError(INVALID);
    if (typed.includes(text)) return setError('addMembers-already-add');
    setTyped([...typed, text]);
    setSelected(withOnce(selected, text));
    type('');
  };

  /** An address that was typed and not added yet comes along. */
  const validate = () => {
    // Invalid text keeps the dialog open, so that it isn't lost without notice.
    if (isInvalid) return setError(INVALID);
    // With [a] selected and b still in the field, the caller receives [a, b]; with a blank field
    // it receives [a].
    close(() => setPersons(isBlank ? selected : withOnce(selected, text)));
  };

  return (
    <ClosablePage onClose={() => close()}>
      <PageTitle style={baseStyles.mh_m}>{t('addMembers-add-email')}</PageTitle>
      <AddEmailAddress
        text={text}
        error={error}
        typed={typed}
        selected={selected}
        onToggle={toggle}
        onChangeText={type}
        onBlur={() => isInvalid && setError(INVALID)}
        onAdd={add}
      />
      <View style={baseStyles.flex1}>
        <PhoneContacts selected={selected} onToggle={toggle} />
      </View>
      <BottomBar>
        <Button onPress={validate}>{t('validate')}</Button>
      </BottomBar>
    </ClosablePage>
  );
}
