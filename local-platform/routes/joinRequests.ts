/*
 * Holds the requests to join a sphere or an organization and lists them for the person who asked.
 * askToJoin adds to the list that the route reads.
 */
import type { Routes } from '../call.ts';
import { findOrganization, findSphere, seeded } from '../world.ts';

type JoinRequest = { id: number; login: string; sphere?: string; org?: number };

const waiting = seeded(() => ({
  nextId: 100,
  requests: [{ id: 1, login: 'lea', sphere: 'ecoles' }] as JoinRequest[],
}));

/**
 * The target should name one of the two.
 */
export function askToJoin(login: string, target: Pick<JoinRequest, 'sphere' | 'org'>) {
  waiting.requests.push({ id: waiting.nextId++, login, ...target });
}

/**
 * With an `org` the request is typed as one for an organization, otherwise as one for a sphere;
 * the side not asked for is null.
 */
const joinRequestRecord = ({ id, sphere, org }: JoinRequest) => ({
  id,
  type_str: org ? 'request-org-join' : 'request-sphere-join',
  org: org ? { name: findOrganization(org).name } : null,
  sphere: sphere ? { name: findSphere(sphere).name } : null,
});

export const joinRequestRoutes: Routes = {
  'GET /me/requests': ({ me }) =>
    waiting.requests.filter(({ login }) => login === me.login).map(joinRequestRecord),
};
