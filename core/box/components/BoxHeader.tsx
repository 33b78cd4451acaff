import { SphereHeader } from '../../spheres/SphereHeader';
import { useLoad } from '../../store/useLoad';
import type { BaseContentHeaderProps } from '../../ui/headers/BaseContentHeader';
import { listingOf } from '../selectors';

type Props = BaseContentHeaderProps & { route: { key: string; name: string; params?: object } };

/** Its bar moves while a listing is on its way. */
export function BoxHeader(props: Props) {
  const { isRunning } = useLoad(listingOf(props.route.key));
  return <SphereHeader {...props} isLoading={isRunning} />;
}
