import { useCallback, useMemo } from 'react';
import { isGateConnexion } from '../../api/restClient';
import { useConfigContext } from '../../config/ConfigProvider';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { checkIfLoading } from '../../tables/ui';
import { useApiEffect } from '../../ui/hooks/useApiEffect';
import { fetchSubOrganizations } from '../requests';
import { getSubOrganizations, getTypeMemberSelector } from '../selectors';
import { buildFederationData, Federation } from './Federation';

/** The organizations below the one that admits people. `filters` narrows what the platform lists. */
export function GateFederation({ filters }: { filters?: readonly string[] }) {
  const orgId = Number.parseInt(useConfigContext().config.env.GATE_ORG_ID, 10);
  const dispatch = useAppDispatch();
  const typeMember = useAppSelector((state) => getTypeMemberSelector(state, { orgId }));
  const subOrganizations = useAppSelector(getSubOrganizations);
  const isLoading = useAppSelector(({ ui }) => checkIfLoading(ui, ['FETCH_SUB_ORGANIZATIONS']));
  const data = useMemo(() => buildFederationData(subOrganizations), [subOrganizations]);

  const fetch = useCallback(() => {
    if (!isGateConnexion() || Number.isNaN(orgId)) return;
    dispatch(fetchSubOrganizations(orgId, { mode: 'flat', ...(filters && { filters }) }));
  }, [dispatch, orgId, filters]);
  useApiEffect(
    fetch,
    { onFirstRender: true, onFocus: true, onActiveState: true },
    { component: 'Federation' },
  );

  return <Federation data={data} isLoading={isLoading} typeMember={typeMember} onRetry={fetch} />;
}
