import { AbandonChanges } from './AbandonChanges';

/** Stands between the profile editor's back button and unsaved changes. */
export function CancelProfileEdition() {
  return <AbandonChanges screen="MyProfiles" />;
}
