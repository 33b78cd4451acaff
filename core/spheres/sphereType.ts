import type { SphereEntity } from '../tables/spheres';

/** What kind of sphere it is, as texts and badges name it. A private one has no name. */
export const LABELS = {
  COMMUNICATION: 'communication',
  PUBLIC: 'public',
  GLOBAL: 'global',
  OPEN: 'open',
  ALLOW_VISITORS: 'allowVisitors',
} as const;
export type SphereLabel = (typeof LABELS)[keyof typeof LABELS] | '';

type Kinds = Pick<
  SphereEntity,
  'communication' | 'is_public' | 'is_global' | 'open' | 'is_open_to_visitors' | 'type' | 'privacy'
>;

/** Some answers carry flags, others the kind in capitals. */
export function getType(sphere: Kinds): SphereLabel {
  const isNamed = (label: SphereLabel) => sphere.type === label.toUpperCase();
  if (sphere.communication || isNamed(LABELS.COMMUNICATION)) return LABELS.COMMUNICATION;
  if (sphere.is_public || sphere.privacy === 'PUBLIC' || isNamed(LABELS.PUBLIC)) {
    return LABELS.PUBLIC;
  }
  if (sphere.is_global || isNamed(LABELS.GLOBAL)) return LABELS.GLOBAL;
  if (sphere.open || isNamed(LABELS.OPEN)) return LABELS.OPEN;
  if (sphere.is_open_to_visitors || isNamed(LABELS.ALLOW_VISITORS)) return LABELS.ALLOW_VISITORS;
  return '';
}
