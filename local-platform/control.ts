import type { Routes } from './call.ts';
import { endChatSessions } from './chat/bosh.ts';
import { chatOrders } from './chat/routes.ts';
import { dropConnections, type LiveData, listeners, publish } from './live.ts';
import { loopOrders } from './loops.ts';
import { decide } from './routes/admission.ts';
import { crashReports } from './routes/crashReports.ts';
import { devices } from './routes/devices.ts';
import { addStrangers } from './routes/people/contacts.ts';
import { endSessionsOf, expireTokens, openSession, sessions } from './sessions.ts';
import { resetWorld, seeded } from './world.ts';

/** What goes wrong with the next answers. */
export type Fault = {
  /** `late` and `cut` do what was asked, the other two don't. */
  kind: 'late' | 'cut' | 'refuse' | 'status';
  /** How many answers; one when absent. */
  times?: number;
  /** Only answers of this path, such as "/trune/write" or "/oauth/token"; else any of the API. */
  path?: string;
  /** For `late`, in milliseconds. */
  delay?: number;
  /** For `refuse`: the error of the answer. */
  message?: string;
};

type Received = {
  method: string;
  path: string;
  query: unknown;
  body: unknown;
  /** Whose bearer token came along. */
  login: string | null;
};

const observed = seeded(() => ({ faults: [] as Fault[], requests: [] as Received[] }));

const describeFile = (_key: string, value: unknown) =>
  value instanceof File ? { name: value.name, type: value.type, size: value.size } : value;

export function remember(request: Received) {
  const body = Buffer.isBuffer(request.body) ? { size: request.body.length } : request.body;
  observed.requests.push(JSON.parse(JSON.stringify({ ...request, body }, describeFile)));
}

/** Paths are named as the app names them: without the API's base. */
export const withoutBase = (pathname: string) => pathname.replace(/^\/api(?=\/)/, '');

/** Crash reports go to a project's number, which is no part of the API. */
const isApi = (pathname: string) => /^\/api\/\D/.test(pathname);

export function takeFault(pathname: string): Fault | undefined {
  const fault = observed.faults.find(({ path }) =>
    path ? path === withoutBase(pathname) : isApi(pathname),
  );
  if (!fault) return undefined;
  fault.times = (fault.times ?? 1) - 1;
  observed.faults = observed.faults.filter((each) => each.times !== 0);
  return fault;
}

/**
 * Orders for tests and demonstrations: POST with a JSON body, GET without one.
 * Besides these, `/control/as/LOGIN/PATH` calls the API's PATH as that person.
 */
export const controlRoutes: Routes = {
  'POST /control/reset': () => {
    endChatSessions();
    resetWorld();
  },

  'POST /control/faults': ({ body }) => void observed.faults.push(body as Fault),
  'POST /control/faults/clear': () => {
    observed.faults = [];
  },

  'GET /control/requests': () => observed.requests,
  'POST /control/requests/clear': () => {
    observed.requests = [];
  },
  'GET /control/crash-reports': () => crashReports.items,
  'GET /control/devices': () => devices.registered,

  /** How long the access tokens given from now on live, in seconds. */
  'POST /control/tokens/lifetime': ({ body }) => {
    sessions.lifetime = (body as { seconds: number }).seconds;
  },
  /** That person's. They can still be renewed. */
  'POST /control/tokens/expire': ({ body }) => expireTokens((body as { login: string }).login),
  /** What a sign-in as that person answers. */
  'POST /control/sessions/open': ({ body }) => openSession((body as { login: string }).login),
  'POST /control/sessions/end': ({ body }) => endSessionsOf((body as { login: string }).login),

  /** What a manager decides about somebody who waits at the gate. */
  'POST /control/admissions': ({ body }) => {
    const { login, approved = true } = body as { login: string; approved?: boolean };
    decide(login, approved);
  },

  ...chatOrders,
  ...loopOrders,
  'POST /control/strangers': ({ body }) => addStrangers(body as Parameters<typeof addStrangers>[0]),

  'GET /control/live': listeners,
  'POST /control/live/drop': dropConnections,
  'POST /control/live/publish': ({ body }) => {
    const { topic, event, data } = body as { topic: string; event: string; data?: LiveData };
    publish(topic, event, data);
  },
};
