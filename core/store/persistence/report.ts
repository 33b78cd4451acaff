import { recordError } from '../../device/crashReports';

/** The store is read while the app's code loads, before crash reporting has started. */
export function reportSoon(label: string, failure: unknown) {
  Promise.resolve().then(() => recordError(label, failure));
}
