import { Contact, ContactField, requestPermissionsAsync } from 'expo-contacts';
import { Directory, Paths } from 'expo-file-system';
// biome-ignore lint/correctness/useReactNativePlatformComponents: only Android's branch calls it
import { PermissionsAndroid, type Rationale } from 'react-native';
import { os } from './application';

/** What a contact lacks is the empty text. */
export type PhoneContact = {
  id: string;
  givenName: string;
  familyName: string;
  emails: string[];
  thumbnail: string;
};

const FIELDS = [
  ContactField.GIVEN_NAME,
  ContactField.FAMILY_NAME,
  ContactField.EMAILS,
  ContactField.THUMBNAIL,
] as const;

async function mayRead(rationale: Rationale) {
  if (os === 'ios') return (await requestPermissionsAsync()).granted;
  // The library's own question has no rationale.
  const answer = await PermissionsAndroid.request('android.permission.READ_CONTACTS', rationale);
  return answer === 'granted';
}

/** All the phone's contacts, or none where the user refuses. Android shows the rationale first. */
export async function readContacts(rationale: Rationale): Promise<PhoneContact[]> {
  if (!(await mayRead(rationale))) return [];
  const contacts = await Contact.getAllDetails(FIELDS);
  return contacts.map(({ id, givenName, familyName, emails, thumbnail }) => ({
    id,
    givenName: givenName ?? '',
    familyName: familyName ?? '',
    emails: (emails ?? []).flatMap(({ address }) => address ?? []),
    thumbnail: thumbnail ?? '',
  }));
}

/** On iOS the library copies every contact's picture to where the app can show it. */
export function removeContactPictures() {
  const folder = new Directory(Paths.cache, 'Contacts');
  if (folder.exists) folder.delete();
}
