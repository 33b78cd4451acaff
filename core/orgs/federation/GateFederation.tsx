import { useCallback, useMemo } from 'react';
import { isGateConnexion } from '../../api/restClient';
import { useConfigContext } from '../../config/ConfigProvider';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { useLoad } from '../../store/useLoad';
import { useApiEffect } from '../../ui/hooks/useApiEffect';
import { fetchSubOrganizations, SUB_ORGANIZATIONS } from '../requests';
import { getSubOrganizations, getTypeMemberSelector } from '../selectors';
import { buildFederationData, Federation } from './Federation';

/** The organizations below the one that admits people. `filters` narrows what the platform lists. */
export function GateFederation({ filters }: { filters?: readonly string[] }) {
  const orgId = Number.parseInt(useConfigContext().config.env.GATE_ORG_ID, 10);
  const dispatch = useAppDispatch();
  const typeMember = useAppSelector((state) => getTypeMemberSelector(state, { orgId }));
  const subOrganizations = useAppSelector(getSubOrganizations);
  const { isRunning } = useLoad(SUB_ORGANIZATIONS);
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

  return <Federation data={data} isLoading={isRunning} typeMember={typeMember} onRetry={fetch} />;
}
