import type { SphereEntity, SpheresState } from './spheres';

type SphereColors = Pick<
  SphereEntity,
  'color_hexa' | 'color_hexa_darken' | 'color_hexa_ligth' | 'color_hexa_white'
>;

/** What may name a sphere: the properties of a component, its event, or its route. */
export type SphereSource = {
  externalId?: string;
  event?: { sphere_external_id?: string };
  route?: { params?: object };
};

/** The sphere's colour, or its darker form where white text would be lost on it. */
export function getThemeColor(sphere: SphereColors): string | undefined {
  return sphere.color_hexa_ligth || sphere.color_hexa_white
    ? sphere.color_hexa_darken
    : sphere.color_hexa;
}

/** Null without a known sphere: the brand colour stands in. */
export function getColorSelector(
  { spheres }: { spheres: SpheresState },
  { externalId, event, route }: SphereSource,
): string | null {
  const params = route?.params as { externalId?: string } | undefined;
  const id = externalId ?? event?.sphere_external_id ?? params?.externalId;
  const sphere = id === undefined ? undefined : spheres.byId[id];
  return (sphere && getThemeColor(sphere)) || null;
}
