/*
 * Keeps the roles of organizations with the logins of their holders. Other routes ask rolesOf for
 * one person's roles, and the route here searches all roles of an organization by label. Both send
 * only the inner `record`, so the holders stay on this side.
 */
import type { Routes } from '../call.ts';
import { findOrganization, type Organization, type Person, seeded } from '../world.ts';

/**
 * Only the yellow is marked light, and only role 1 can't be chosen for an invitation.
 */
const role = (id: number, org: number, label: string, color: string, holders: string[]) => ({
  org,
  holders,
  record: { id, label, color, is_light: color === '#F2D94E', choice_for_invit: id !== 1 },
});

const given = seeded(() => ({
  roles: [
    role(1, 1, 'Animatrice du réseau', '#1B6E8C', ['lea']),
    role(2, 1, 'Accueil', '#2F7D4F', ['lucie', 'lea']),
    role(3, 1, 'Accueil des familles', '#F2D94E', ['ines']),
    role(4, 2, 'Key holder', '#C2571A', ['sam', 'tom']),
  ],
}));

const rolesIn = ({ id }: Organization) => given.roles.filter(({ org }) => org === id);

/**
 * Keeps the order of the list: in organization 1, lea gets role 1 and then role 2.
 */
export const rolesOf = ({ login }: Person, organization: Organization) =>
  rolesIn(organization)
    .filter(({ holders }) => holders.includes(login))
    .map(({ record }) => record);

export const roleRoutes: Routes = {
  'GET /organizations/:id/roles': ({ params, query }) => {
    // Both sides are lowered, so 'ACCUEIL' finds roles 2 and 3.
    const sought = String(query.label_like ?? '').toLowerCase();
    const roles = rolesIn(findOrganization(params.id ?? '')).map(({ record }) => record);
    return { roles: roles.filter(({ label }) => label.toLowerCase().includes(sought)) };
  },
};
