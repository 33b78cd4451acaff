import { PASSWORD } from '../../local-platform/accounts.ts';
import type { Platform } from '../../local-platform/startPlatform.ts';
import type { Phone } from '../driver/startPhone.ts';

/** One of Léa's spheres: her home is there when it shows. */
export const HOME = 'Logement et déménagement';

export async function signIn(phone: Phone, login: string) {
  // This build hides the form behind a long press on its credit line.
  await phone.hold('Conçu par', 'Identifiant');
  await phone.type('Identifiant', login);
  await phone.type('Mot de passe', PASSWORD);
  await phone.press('Se connecter');
}

export const enterSphere = (phone: Phone, externalId: string) =>
  phone.open('Online', {
    screen: 'SphereBottomTab',
    params: { screen: 'Messages', params: { externalId } },
    routeKey: externalId,
  });

/** The next post or comment gets the id of what may not be written, and stays with who wrote it. */
export async function refuseNextWrite(phone: Phone, { control }: Platform) {
  const message = 'unwritten';
  await control('faults', { kind: 'refuse', path: '/trune/write', message });
  phone.rewriteAnswers((answer) =>
    answer.includes(message) ? '{"result":{"id":-1,"trune_id":-1}}' : answer,
  );
}

/** The arguments of the app's last call of a native function, once there is one. */
export async function called(phone: Phone, name: string) {
  const call = await phone.until(name, () => phone.calls.findLast(([each]) => each === name));
  return call.slice(1);
}
