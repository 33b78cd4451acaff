import { View } from 'react-native';
import { useConfigContext } from '../config/ConfigProvider';
import { getColorOrgSelector } from '../orgs/selectors';
import { useAppSelector } from '../store/hooks';
import { getColorSelector, type SphereSource } from '../tables/sphereColor';
import { checkIfLoading, checkIfRefreshing } from '../tables/ui';
import type { BaseContentHeaderProps } from '../ui/headers/BaseContentHeader';
import { BaseHeader } from '../ui/headers/BaseHeader';
import { ConnectionBanner } from '../ui/headers/ConnectionBanner';

type Props = BaseContentHeaderProps & { route: { name: string; params?: object } };

const LOADINGS = ['FETCH_FLUX', 'FETCH_SPHERE', 'FETCH_CALENDAR'];

/** The header of a sphere's screens, in the sphere's colour. */
export function SphereHeader(props: Props) {
  const { config } = useConfigContext();
  const { externalId = '' } = (props.route.params ?? {}) as SphereSource;
  const color = useAppSelector(
    (state) => getColorSelector(state, props) ?? getColorOrgSelector(state, props),
  );
  const count = useAppSelector(({ spheres }) => spheres.byId[externalId]?.news ?? 0);
  const isLoading = useAppSelector(
    ({ ui }) => checkIfLoading(ui, LOADINGS) || checkIfRefreshing(ui, 'REFRESH_FLUX'),
  );
  return (
    <View>
      <BaseHeader
        {...props}
        color={color ?? config.color.primary}
        count={count}
        hasBadge={props.route.name === 'Messages' && count > 0}
        isLoading={isLoading || props.isLoading}
      />
      <ConnectionBanner />
    </View>
  );
}
