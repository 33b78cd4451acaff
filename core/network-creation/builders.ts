import type { Translate } from '../i18n/TranslationProvider';
import type { CreatedOrg } from '../orgs/addOrgWithSpheres';
import { canCreateSphere } from '../orgs/selectors';
import type { OrgsState } from '../tables/orgs';
import type { NetworkCreationData, NetworkIconValue, OrgSphereSpec } from './types';

/** The value 0 is the placeholder. Usages and sizes count from 1, in the platform's order. */
export type SelectChoice = { value: number; label: string };

const CATCH_ALL = 'DEFAULT';

const byLabel = (one: SelectChoice, other: SelectChoice) =>
  one.label.toUpperCase().localeCompare(other.label.toUpperCase());

const usageIds = ({ usages = [] }: NetworkCreationData) => usages.map((usage) => usage.external_id);

const numbered = (ids: string[], prefix: string, t: Translate) =>
  ids.map((id, index) => ({ value: index + 1, label: t(`${prefix}-${id}`.toLowerCase()) }));

export function buildUsagesSelectChoices(record: NetworkCreationData, t: Translate) {
  if (!record.usages) return [];
  const ids = usageIds(record);
  const choices = numbered(ids, 'usage', t);
  const isCatchAll = ({ value }: SelectChoice) => ids[value - 1] === CATCH_ALL;
  return [
    { value: 0, label: t('network-usage') },
    ...choices.filter((choice) => !isCatchAll(choice)).sort(byLabel),
    ...choices.filter(isCatchAll),
  ];
}

export function buildSizeSelectChoices({ sizes }: NetworkCreationData, t: Translate) {
  return sizes ? [{ value: 0, label: t('network-size') }, ...numbered(sizes, 'size', t)] : [];
}

export function buildOrgsSelectChoices({ allIds, byId }: OrgsState, t: Translate) {
  const choices = allIds
    .flatMap((id) => byId[id] ?? [])
    .filter(canCreateSphere)
    .map(({ id, name }) => ({ value: id, label: name }));
  return [{ value: 0, label: t('org-choice-choose') }, ...choices.sort(byLabel)];
}

/** The values of the two selects. */
export type NetworkKind = { usage: number; size: number };

export const isKindChosen = ({ usage, size }: NetworkKind) => usage > 0 && size > 0;

const placeOf = (ids: string[] = [], sought?: string) =>
  ids.findIndex((id) => id.toLowerCase() === sought?.toLowerCase()) + 1;

export const getDefaultKind = (record: NetworkCreationData): NetworkKind => ({
  usage: placeOf(usageIds(record), record.usageId),
  size: placeOf(record.sizes, record.sizeId),
});

export const getKindIds = ({ usage, size }: NetworkKind, record: NetworkCreationData) => ({
  usageId: usageIds(record)[usage - 1],
  sizeId: record.sizes?.[size - 1],
});

export const plainIcon = (color: string): NetworkIconValue => ({ color: color.toLowerCase() });

export type SphereRow = { icon: NetworkIconValue; input: string; suggestion: string };

/** The global sphere, named already, and those that the usage suggests. */
export function getDefaultSpheresCreation(
  { usages, usageId }: NetworkCreationData,
  brandColor: string,
  t: Translate,
): SphereRow[] {
  const suggested = usages?.find((usage) => usage.external_id === usageId)?.suggested_spheres ?? [];
  return [
    { icon: plainIcon(brandColor), input: t('global-sphere'), suggestion: t('global-sphere') },
    ...suggested.map(({ name, color }) => ({
      icon: plainIcon(color || brandColor),
      input: '',
      suggestion: t(`sphere-${name}`),
    })),
  ];
}

export function buildOrgSpheresFromSpheresCreation(rows: SphereRow[]): OrgSphereSpec[] {
  return rows
    .map(({ icon, input }, index) => ({
      name: input.trim(),
      ...icon,
      ...(index === 0 && { global: true as const }),
    }))
    .filter(({ name }) => name !== '');
}

export const getGlobalSphereForOrg = ({ spheres }: CreatedOrg) =>
  spheres?.find((sphere) => sphere.is_global);

/** The platform's answer tells only by their names which spheres the pictures were meant for. */
export function buildOrgSpheresPicture({ spheres }: CreatedOrg, specs: OrgSphereSpec[] = []) {
  return (spheres ?? []).flatMap(({ external_id, name }) => {
    const source = specs.find((spec) => spec.source && spec.name === name)?.source;
    return source ? [{ ...source, external_id }] : [];
  });
}
