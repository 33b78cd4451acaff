import type { Routes } from '../../call.ts';
import {
  addOnce,
  findOrganization,
  findPerson,
  fullName,
  type Person,
  remove,
  seeded,
  world,
} from '../../world.ts';

const contacts = seeded(() => ({
  byLogin: new Map([['lea', ['mina', 'kofi', 'ines', 'paul', 'rosa']]]),
}));

function contactsOf({ login }: Person) {
  const logins = contacts.byLogin.get(login) ?? [];
  contacts.byLogin.set(login, logins);
  return logins;
}

export const contactRoutes: Routes = {
  'GET /me/followers': ({ me }) =>
    contactsOf(me)
      .map(findPerson)
      .map((person) => ({
        login: person.login,
        complete_name: fullName(person),
        avatar: person.avatar,
        aliases: [],
      })),

  'POST /me/followers/:organization/:login': ({ me, params }) =>
    addOnce(contactsOf(me), findPerson(params.login ?? '').login),

  'DELETE /me/followers/:organization/:login': ({ me, params }) =>
    remove(contactsOf(me), params.login ?? ''),

  'GET /me/followers/:login/spheres': ({ me, params, query }) => {
    const { id } = findOrganization(String(query.org_id));
    const both = [me.login, params.login ?? ''];
    return world.spheres
      .filter(({ org, members }) => org === id && both.every((login) => members.includes(login)))
      .map(({ external_id, name }) => ({ external_id, name }));
  },
};
