import { useEffect } from 'react';
import { fetchRoles, rolesLoad } from '../../orgs/requests';
import { getOrgSelector } from '../../orgs/selectors';
import { getOrgIdSelector } from '../../spheres/selectors';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { useLoad } from '../../store/useLoad';
import { listOf } from '../../tables/entityTable';
import type { OrgRole } from '../../tables/orgs';
import type { SelectorItem } from '../../ui/forms/selector';

/** Truthy, the organization lets inviters pick a role; exactly true, it makes them. */
const CONST_OPT_INVITATION_ROLE = 119;

const buildRoleSelectChoices = (roles?: OrgRole[]): SelectorItem[] =>
  listOf(roles)
    .filter((role) => role.choice_for_invit)
    .map(({ id, label }) => ({ key: id, value: label }));

/** The roles that a sphere's organization offers for invited people. Missing, they are asked for. */
export function useInvitationRoles(externalId: string) {
  const dispatch = useAppDispatch();
  const orgId = useAppSelector((state) => getOrgIdSelector(state, { externalId })) ?? 0;
  const org = useAppSelector((state) => getOrgSelector(state, { orgId }));
  const option = org?.options?.[CONST_OPT_INVITATION_ROLE];
  const areMissing = Boolean(option) && !org?.roles;
  const choices = option ? buildRoleSelectChoices(org?.roles) : [];
  const { isRunning } = useLoad(rolesLoad(orgId));

  useEffect(() => {
    if (areMissing) dispatch(fetchRoles(orgId));
  }, [areMissing, orgId, dispatch]);

  const isOffered = areMissing || choices.length > 0;
  return {
    choices,
    isOffered,
    isRequired: isOffered && option === true,
    isLoading: areMissing && isRunning,
    /** For a press: this one tells its failure. */
    askAgain: () => {
      const request = fetchRoles(orgId);
      dispatch({ ...request, meta: { ...request.meta, press: rolesLoad(orgId) } });
    },
  };
}
