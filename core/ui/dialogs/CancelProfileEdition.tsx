import type { ScreenProps } from '../routes/useClosing';
import { AbandonChanges, type AbandonChangesRouteParams } from './AbandonChanges';

/** Stands between the profile editor's back button and unsaved changes. */
export function CancelProfileEdition({ route }: ScreenProps<AbandonChangesRouteParams>) {
  return <AbandonChanges {...route.params} />;
}
