/*
 * On mount, reads the phone's contacts behind a permission dialog with translated texts, narrows
 * them with keepInvitable and keeps the result in local state. A spinner shows until that chain
 * settles, then a list draws one row per contact and passes the whole selection on to it.
 */
import { FlashList } from '@shopify/flash-list';
import { useState } from 'react';
import { ActivityIndicator } from 'react-native';
import { NativeConfig } from '../../config/nativeConfig';
import { type PhoneContact, readContacts } from '../../device/contacts';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { baseStyles, COLOR_GREY_NIGHT } from '../../theme/theme';
import { useMount } from '../../ui/hooks/useMount';
import type { Selection } from './AddressRow';
import { ContactItem } from './ContactItem';
import { keepInvitable } from './invitableContacts';

/** The phone's contacts who have an address. Refused or unreadable, the list stays empty. */
export function PhoneContacts(selection: Selection) {
  const { t } = useTranslationContext();
  // Undefined means still reading and an empty array means nothing to offer; the spinner depends
  // on that difference.
  const [contacts, setContacts] = useState<PhoneContact[]>();

  useMount(() => {
    // A failed read is turned into an empty list, so setContacts still runs and the spinner ends.
    readContacts({
      title: t('permission-modal-title'),
      message: t('read-contacts-permission-rationale', { app: NativeConfig.APP_NAME }),
      buttonNegative: t('unauthorize'),
      buttonPositive: t('authorize'),
    })
      .then(keepInvitable, () => [])
      .then(setContacts);
  });

  if (!contacts) return <ActivityIndicator color={COLOR_GREY_NIGHT} style={baseStyles.flex1} />;
  // Selecting a contact leaves data the same array, so extraData is what makes the rows redraw.
  return (
    <FlashList
      testID="phone contacts"
      data={contacts}
      extraData={selection.selected}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => <ContactItem contact={item} {...selection} />}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
    />
  );
}
