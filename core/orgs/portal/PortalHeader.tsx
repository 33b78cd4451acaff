import { View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useAppSelector } from '../../store/hooks';
import { useLoad } from '../../store/useLoad';
import { checkIfLoading, getLoadings } from '../../tables/ui';
import type { BaseContentHeaderProps } from '../../ui/headers/BaseContentHeader';
import { BaseHeader } from '../../ui/headers/BaseHeader';
import { ConnectionBanner } from '../../ui/headers/ConnectionBanner';
import { treeLoad } from '../articles/requests';
import { getColorOrgSelector } from '../selectors';
import { FETCH_DATA_WIDGET, FETCH_WIDGETS } from '../widgets/requests';

const LOADINGS = [FETCH_WIDGETS, 'FETCH_CALENDAR'];

/** The header of all screens of a portal, in the organization's colour. */
export function PortalHeader({ orgId, ...header }: BaseContentHeaderProps & { orgId: number }) {
  const { config } = useConfigContext();
  const color = useAppSelector((state) => getColorOrgSelector(state, { orgId }));
  const tree = useLoad(treeLoad(orgId));
  const isLoading = useAppSelector(
    ({ ui }) => checkIfLoading(ui, LOADINGS) || getLoadings(ui, FETCH_DATA_WIDGET).length > 0,
  );
  return (
    <View>
      <BaseHeader
        {...header}
        compact
        color={color ?? config.color.primary}
        isLoading={isLoading || tree.isRunning}
      />
      <ConnectionBanner />
    </View>
  );
}
