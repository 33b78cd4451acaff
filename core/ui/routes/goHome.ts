import type { Translate } from '../../i18n/TranslationProvider';
import { DropDownHolder } from '../dialogs/DropDownHolder';
import { type Opener, openRoute } from './openRoute';

/** Closes whatever lies over the home, down to a text that somebody is typing: see `coveringRules`. */
export function goHome(navigation: Opener, tab?: string) {
  openRoute(navigation, 'Online', {
    screen: 'HomeBottomTab',
    ...(tab && { params: { screen: tab } }),
  });
}

/** For what would go home, by a tab's label: while a text waits, nothing closes. */
export const tellOfHome = (t: Translate, label: string) =>
  DropDownHolder.showNeutralMessage(t('home-after-text', { tab: t(label) }), 5000);
