import { NativeConfig } from '../../config/nativeConfig';
import { canOpenUrl, openUrl } from '../../device/addresses/urlOpener';
import { showSystemAlert } from '../../device/systemAlert';
import type { Translate } from '../../i18n/TranslationProvider';
import type { RootState } from '../../store/rootReducer';
import { getOrgsIds } from '../../tables/summary';
import { goHome, tellOfHome } from '../routes/goHome';
import { openRoute } from '../routes/openRoute';
import { typed } from '../routes/typedText';
import { getAbsoluteUrl } from './absoluteUrl';
import { isJiraUrl } from './outsideLinks';
import { isInternalUrl, redirectToInternalUrl } from './platformLinks';
import { isWebPage } from './webAddress';

export type LinkTools = {
  navigation: Parameters<typeof goHome>[0];
  getState: () => Pick<RootState, 'spheres' | 'summary'>;
  t: Translate;
};

/** The sphere or organization that colours the header of the in-app web page. */
export type LinkOrigin = { externalId?: string; orgId?: number | string };

const NEVER_OPENED = /^(javascript|vbscript|data|file):/i;

/** Opens a link that somebody else wrote: on its screen, in the in-app web page or in another app. */
export function openLink(tools: LinkTools, address: string, origin: LinkOrigin = {}) {
  const { navigation, getState, t } = tools;
  const { BASIC_URL } = NativeConfig;
  const uri = toFullAddress(address);
  if (!isWebPage(uri) || isJiraUrl(uri)) return void openOutside(uri);
  if (!isInternalUrl(uri, BASIC_URL)) {
    return openRoute(navigation, 'Online', { screen: 'ExternalLink', params: { uri, ...origin } });
  }
  const state = getState();
  const memberships = { sphereAllIds: state.spheres.allIds, orgAllIds: getOrgsIds(state) };
  const { name, params, key } = redirectToInternalUrl(uri, BASIC_URL, memberships, t);
  const isHome = name === 'Online' && !params;
  if (isHome && typed.size > 0) tellOfHome(t, 'homePage-my-spheres');
  else if (isHome) goHome(navigation);
  else if (name === 'ExternalLink') openRoute(navigation, name, { uri, ...origin });
  else openRoute(navigation, name, params as never, key);
}

/** Browsers read past blanks around an address and line breaks in it: so does the rule. */
export function toFullAddress(address: string): string {
  const text = address.replace(/[\t\n\r]/g, '').trim();
  return text.startsWith('//') ? `https:${text}` : getAbsoluteUrl(text);
}

async function openOutside(address: string) {
  try {
    if (!NEVER_OPENED.test(address) && (await canOpenUrl(address))) return await openUrl(address);
  } catch {
    // An app that fails to open is told like one that isn't there.
  }
  showSystemAlert(`Can't handle url: ${address}`, '', [{ text: 'OK' }]);
}
