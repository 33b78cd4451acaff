import type { Translate } from '../../i18n/TranslationProvider';
import { COLOR_RED_BRIGHT } from '../../theme/colors';
import { DropDownHolder } from '../dialogs/DropDownHolder';

export const ORG_CALENDAR = 'ORG_CALENDAR';
export const SPHERE_CALENDAR = 'SPHERE_CALENDAR';

/** How a page of the platform is addressed below its web address. The last kind that fits wins. */
const PATHS = {
  ROOT: '/root$',
  SPHERE_AGENDA: '/sphere/([a-z0-9]{1,32})/agenda',
  POST: '/sphere/([a-z0-9]{1,32})/message/([0-9]{1,32})$',
  SPHERE: '/sphere/([a-z0-9]{1,32})$',
  BOX: '/sphere/([a-z0-9]{1,32})/box/?([0-9]{1,32}|)$',
  ORG: '/org/portal/([0-9]{1,32})$',
  ARTICLE: '/org/article/([0-9]{1,32})$',
};

export type InternalRedirectionType = keyof typeof PATHS;

/** The route that shows an address of the platform, as `openRoute` takes it. */
export type InternalRedirection = {
  key?: string;
  name: keyof KelvaroRoutes;
  params?: object;
};

type Memberships = { sphereAllIds: readonly string[]; orgAllIds: readonly (string | number)[] };

/** Stricter than `URL`: where parsers disagree ("\", "@", blanks), an address has no origin. */
function originOf(url: string): string | undefined {
  const [, scheme, host, port] =
    /^(https?):\/\/([^\s/?#\\@:]+)(?::(\d+))?(?:[/?#]|$)/i.exec(url) ?? [];
  if (!scheme) return undefined;
  const usualPort = scheme.toLowerCase() === 'https' ? '443' : '80';
  return `${scheme}://${host}:${port ?? usualPort}`.toLowerCase();
}

/** Whether an address has the platform's scheme, host and port. */
export function isInternalUrl(url: string, baseUrl: string): boolean {
  const origin = originOf(url);
  return origin !== undefined && origin === originOf(baseUrl);
}

export function parseInternalUrl(url: string, baseUrl: string) {
  const base = baseUrl.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
  return Object.entries(PATHS)
    .flatMap(([name, path]) => {
      const params = new RegExp(base + path, 'im').exec(url);
      return params ? [{ name: name as InternalRedirectionType, params }] : [];
    })
    .at(-1);
}

function refuse(reason: string, t: Translate) {
  DropDownHolder.showCustomDropDown(t(reason), COLOR_RED_BRIGHT);
  return false;
}

export function mayEnterSphere(
  sphereId: string,
  sphereAllIds: readonly string[],
  t: Translate,
): boolean {
  return sphereAllIds.includes(sphereId) || refuse('no-sphere-member', t);
}

export function isOrgMember(
  orgId: number,
  orgAllIds: readonly (string | number)[],
  t: Translate,
): boolean {
  return (
    orgAllIds.some((id) => String(id) === String(orgId)) || refuse('no-organisation-member', t)
  );
}

/** Turns a web address of the platform into the app's own screen, or into the in-app web page. */
export function redirectToInternalUrl(
  uri: string,
  baseUrl: string,
  { sphereAllIds, orgAllIds }: Memberships,
  t: Translate,
): InternalRedirection {
  const webPage: InternalRedirection = { name: 'ExternalLink', params: { uri } };
  const page = parseInternalUrl(uri, baseUrl);
  if (!page) return webPage;
  const [, id = '', innerId = ''] = page.params;

  if (page.name === 'ROOT') return { name: 'Online' };
  if (page.name === 'ARTICLE') {
    return { key: id, name: 'Article', params: { articleId: Number(id), type: 1 } };
  }
  if (page.name === 'ORG') {
    if (!isOrgMember(Number(id), orgAllIds, t)) return webPage;
    const params = { screen: 'HomePortal', params: { id: Number(id) } };
    return { key: id, name: 'PortalBottomTab', params };
  }

  if (!mayEnterSphere(id, sphereAllIds, t)) return webPage;
  const sphere = { externalId: id };
  switch (page.name) {
    case 'SPHERE_AGENDA': {
      const params = { ...sphere, type: SPHERE_CALENDAR };
      return { key: id, name: 'Online', params: { screen: 'Calendar', params } };
    }
    case 'POST': {
      const params = { ...sphere, truneId: Number(innerId) };
      return { key: innerId, name: 'Thread', params };
    }
    case 'BOX':
      return { key: id, name: 'Box', params: { ...sphere, fileId: innerId } };
    case 'SPHERE': {
      const params = { screen: 'Messages', params: sphere };
      return { key: id, name: 'Online', params: { screen: 'SphereBottomTab', params } };
    }
  }
}
