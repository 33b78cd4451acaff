import { useConfigContext } from '../config/ConfigProvider';
import { useAppSelector } from '../store/hooks';
import { getColorSelector } from '../tables/sphereColor';

/** The sphere's colour, or the brand's while the sphere is unknown. */
export function useSphereColor(externalId: string): string {
  const { config } = useConfigContext();
  return useAppSelector((state) => getColorSelector(state, { externalId })) ?? config.color.primary;
}
