import { AbandonChanges } from './AbandonChanges';

/** Stands between the back button of the personal information and unsaved changes. */
export function AbortForm() {
  return <AbandonChanges screen="MyAccount" isUpperCase />;
}
