import { seeded } from '../world.ts';
import { type Account, type Device, newAccount } from './model.ts';
import { seedChat } from './seed.ts';
import type { Xml } from './xml.ts';

export const chat = seeded(() => ({ ...seedChat(), devices: new Set<Device>() }));

export function accountOf(user: string): Account {
  const account = chat.accounts.get(user) ?? newAccount();
  chat.accounts.set(user, account);
  return account;
}

/** Only a device that has sent its presence is told what is addressed to its person. */
export const onlineDevices = (user: string) =>
  [...chat.devices].filter((device) => device.user === user && device.presence);

export function tell(user: string, stanza: Xml) {
  for (const device of onlineDevices(user)) device.send(stanza);
}
