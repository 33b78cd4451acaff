import type { ScreenProps } from '../routes/useClosing';
import { AbandonChanges, type AbandonChangesRouteParams } from './AbandonChanges';

/** Stands between the back button of the personal information and unsaved changes. */
export function AbortForm({ route }: ScreenProps<AbandonChangesRouteParams>) {
  return <AbandonChanges {...route.params} isUpperCase />;
}
