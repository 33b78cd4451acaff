import type { PhoneContact } from './contacts';

declare global {
  /** Set by a test: the user refuses the permission. */
  var kelvaroRefusesContacts: boolean | undefined;
}

const PLAYED = 5000;
const GIVEN_NAMES = ['Hugo', 'Alba', 'Joana', 'Emil', 'Gwen', 'Yann', 'Rosa'];
const FAMILY_NAMES = ['Ruiz', 'Novak', 'Davies', 'Duarte', 'Berg'];

function played(_: unknown, index: number): PhoneContact {
  const givenName = GIVEN_NAMES[index % GIVEN_NAMES.length] ?? '';
  const familyName = FAMILY_NAMES[index % FAMILY_NAMES.length] ?? '';
  const emails = [`${givenName}.${familyName}${index}@example.com`.toLowerCase()];
  if (index % 4 === 0) emails.push('no address', `contact${index}@work.example`);
  return { id: String(index), givenName, familyName, emails, thumbnail: '' };
}

/** A page has no contacts; a test build's page plays a full address book. */
export async function readContacts(): Promise<PhoneContact[]> {
  if (process.env.EXPO_PUBLIC_TEST_BUILD !== '1' || globalThis.kelvaroRefusesContacts) return [];
  return Array.from({ length: PLAYED }, played);
}

export function removeContactPictures() {}
