import type { PhoneContact } from '../../device/contacts';
import { isEmailAddress } from './emailAddress';

const byGivenName = ({ givenName: one }: PhoneContact, { givenName: other }: PhoneContact) =>
  Number(one > other) - Number(one < other);

/** Those who have a valid address, with only those. Names are compared code unit by code unit. */
export function keepInvitable(contacts: PhoneContact[]): PhoneContact[] {
  return contacts
    .map((contact) => ({ ...contact, emails: [...new Set(contact.emails)].filter(isEmailAddress) }))
    .filter(({ emails }) => emails.length > 0)
    .sort(byGivenName);
}

export function getInitials({ givenName, familyName }: PhoneContact) {
  const [given, family] = [[...givenName], [...familyName]];
  const letters = givenName && familyName ? [given[0], family[0]] : [...given, ...family];
  return letters.slice(0, 2).join('').toUpperCase();
}
