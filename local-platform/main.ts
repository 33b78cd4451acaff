/*
 * Starts the platform from the command line: it reads the settings, starts live updates, then the
 * HTTP server, and prints where to reach them and how to sign in.
 */
import { existsSync } from 'node:fs';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { accountList, INVITATION_TOKEN, SPHERE_INVITATION_TOKEN } from './accounts.ts';
import { startLive } from './live.ts';
import { createServer } from './server.ts';

const settings = join(import.meta.dirname, '..', '.env');
// Must come before the settings are read below. Variables that are already set win over the file.
if (existsSync(settings)) process.loadEnvFile(settings);
const { env } = process;

/** Nobody but this machine reaches the platform. */
const HOST = 'localhost';
const api = new URL(env.EXPO_PUBLIC_API_BASIC_URL ?? 'http://localhost:4010/api');
/**
 * An address without a port gives 0 here, and the system picks one; hence the welcome asks the
 * server for its port.
 */
const port = Number(env.PLATFORM_PORT ?? api.port);
const pushPort = Number(env.PLATFORM_PUSH_PORT ?? env.EXPO_PUBLIC_PUSH_PORT);

const credential = `${env.EXPO_PUBLIC_CLIENT_ID}:::${env.EXPO_PUBLIC_CLIENT_TOKEN}`;
const server = createServer(Buffer.from(credential).toString('base64'));

/**
 * Awaited first, so that the welcome can name the live port.
 */
const livePort = await startLive(pushPort, HOST);
server.listen(port, HOST, () => {
  const address = `http://${HOST}:${(server.address() as AddressInfo).port}`;
  const welcome = [
    `Local platform: ${address}, live updates on port ${livePort}\n`,
    accountList(),
    `\nInvitation to sign up with: ${address}/invitation/accept/0/${INVITATION_TOKEN}`,
    `The same, held at the gate: ${address}/invitation/accept/0/${SPHERE_INVITATION_TOKEN}`,
    `A manager lets Alba in: curl ${address}/control/admissions -d '{"login":"alba"}'`,
  ];
  console.log(welcome.join('\n'));
});
