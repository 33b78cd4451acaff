import { dirname } from 'node:path';
import type { FullConfig } from '@playwright/test';

/** A server that was there before the tests may be another checkout's: it says which folder's it is. */
export default async function expectOwnApp({ configFile = '', webServer }: FullConfig) {
  const { headers } = await fetch(new URL('/status', webServer?.url));
  const folder = decodeURI(headers.get('X-React-Native-Project-Root') ?? 'an unknown folder');
  if (folder !== dirname(configFile)) {
    throw new Error(`${webServer?.url} serves the app of ${folder}: choose a free E2E_PORT.`);
  }
}
