/*
 * Keeps a list of contact logins for each person, lets its owner read and change it, and finds the
 * spheres that two people share. contactsOf hands out the stored array itself, so adding to or
 * removing from its result changes the store.
 */
import type { Routes } from '../../call.ts';
import {
  addOnce,
  findOrganization,
  findPerson,
  findSphere,
  fullName,
  type Person,
  remove,
  seeded,
  world,
} from '../../world.ts';

const contacts = seeded(() => ({
  byLogin: new Map([['lea', ['mina', 'kofi', 'ines', 'paul', 'rosa']]]),
}));

/**
 * A person's first call stores the new empty list before returning it; otherwise a login pushed
 * onto it would be lost.
 */
function contactsOf({ login }: Person) {
  const logins = contacts.byLogin.get(login) ?? [];
  contacts.byLogin.set(login, logins);
  return logins;
}

/** For the measures of long lists: strangers join a sphere and become a person's contacts. */
export function addStrangers({
  login,
  sphere,
  count,
}: {
  login: string;
  sphere: string;
  count: number;
}) {
  // The copy is needed because the loop pushes onto `world.people`: without it the number of
  // models would grow on each turn and strangers would be copied from strangers.
  const models = [...world.people];
  for (let number = 0; number < count; number += 1) {
    const model = models[number % models.length] as Person;
    // The number tells copies of one model apart: with 10 people, a first model `lea` gives
    // `lea0`, then `lea10`.
    const name = `${model.login}${number}`;
    world.people.push({ ...model, login: name, external_id: `person-${name}` });
    findSphere(sphere).members.push(name);
    contactsOf(findPerson(login)).push(name);
  }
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
    // A sphere is listed only if it belongs to the asked organization and has both people among
    // its members.
    return world.spheres
      .filter(({ org, members }) => org === id && both.every((login) => members.includes(login)))
      .map(({ external_id, name }) => ({ external_id, name }));
  },
};
