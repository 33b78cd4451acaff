/*
 * Keeps one entry for each device token, whoever registers it.
 */
import type { Routes } from '../call.ts';
import { seeded } from '../world.ts';

type Device = { login: string; platform: string; token: string };

/** The phones that get notifications, and whose. */
export const devices = seeded(() => ({ registered: [] as Device[] }));

const without = (token: string) => devices.registered.filter((device) => device.token !== token);

export const deviceRoutes: Routes = {
  'POST /misc/pushRegisterDevice': ({ me, body }) => {
    const { platform, token } = body as Device;
    // The token's old entry goes first, so a phone on which somebody else logs in moves to the new
    // login and is not listed for both.
    devices.registered = [...without(token), { login: me.login, platform, token }];
  },

  'POST /misc/pushUnregisterDevice': ({ body }) => {
    devices.registered = without((body as Device).token);
  },
};
