import type { ClientOptions } from '../types';
import { SESSION } from './scriptedServer';

/** Ann, on the scripted server. */
export const TEST_OPTIONS: ClientOptions = {
  me: { login: 'ann', firstName: 'Ann', lastName: 'Lee' },
  actions: { startSession: async () => SESSION, uploadFile: async () => undefined },
  resource: { type: 'mobile', id: 'phone' },
  boshUrl: 'http://localhost/bosh',
  serviceDomains: { muc: 'muc.localhost', pubsub: 'pubsub.localhost', upload: 'upload.localhost' },
  protocolNamespaceOrigin: 'http://localhost',
  roomNameSeparator: ', ',
  callbacks: {},
};
