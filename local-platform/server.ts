/*
 * Receives the app's HTTP requests and sends back what the fitting route says. createServer looks
 * up a planned fault, `answer` reads the body and tries orders, then pages, then the API, and
 * `send` writes the result, cut short if the fault says so. Refusals inside the API become an
 * error in a normal answer; other failures of a route travel up to createServer and end as status
 * 500. The order of the checks in `answer` matters, since it settles what is remembered, what a
 * fault can replace and what needs the application's name.
 */
import {
  createServer as createHttpServer,
  type IncomingMessage,
  type ServerResponse,
} from 'node:http';
import { setTimeout as sleep } from 'node:timers/promises';
import { gunzipSync } from 'node:zlib';
import {
  type Call,
  Flow,
  findRoute,
  Page,
  parseQuery,
  Refusal,
  type Routes,
  refuse,
} from './call.ts';
import { chatPages, chatRoutes } from './chat/routes.ts';
import { controlRoutes, type Fault, remember, takeFault, withoutBase } from './control.ts';
import { watchForLoop } from './loops.ts';
import { accountRoutes } from './routes/account.ts';
import { admissionRoutes } from './routes/admission.ts';
import { boxRoutes } from './routes/box.ts';
import { eventRoutes } from './routes/carried/events.ts';
import { statusRoutes } from './routes/carried/statuses.ts';
import { surveyRoutes } from './routes/carried/surveys.ts';
import { charterRoutes } from './routes/charters.ts';
import { crashReportRoutes } from './routes/crashReports.ts';
import { deviceRoutes } from './routes/devices.ts';
import { postRoutes } from './routes/feed/posts.ts';
import { filePages } from './routes/files.ts';
import { gifRoutes } from './routes/gifs.ts';
import { homeRoutes } from './routes/home.ts';
import { invitationRoutes } from './routes/invitations.ts';
import { joinRequestRoutes } from './routes/joinRequests.ts';
import { meetingPages, meetingRoutes } from './routes/meetings.ts';
import { mentionRoutes } from './routes/mentions.ts';
import { networkRoutes } from './routes/networks.ts';
import { oauthRoutes } from './routes/oauth.ts';
import { organizationRoutes } from './routes/organizations.ts';
import { badgeRoutes } from './routes/people/badges.ts';
import { contactRoutes } from './routes/people/contacts.ts';
import { ownProfileRoutes } from './routes/people/ownProfiles.ts';
import { pictureRoutes } from './routes/pictures.ts';
import { articleRoutes } from './routes/portals/articles.ts';
import { videoProviderPages } from './routes/portals/videoProviders.ts';
import { widgetRoutes } from './routes/portals/widgets.ts';
import { profileRoutes } from './routes/profiles.ts';
import { roleRoutes } from './routes/roles.ts';
import { searchRoutes } from './routes/search.ts';
import { signInRoutes } from './routes/signIn.ts';
import { sphereRoutes } from './routes/spheres.ts';
import { uploadedFileRoutes, uploadRoutes } from './routes/uploads.ts';
import { webPages } from './routes/webPages.ts';
import { findLogin } from './sessions.ts';
import { findPerson, type Person } from './world.ts';

/** What the API answers to anybody who names the application. */
const openRoutes: Routes = signInRoutes;

/** What the API answers to signed-in people. */
const routes: Routes = {
  ...accountRoutes,
  ...admissionRoutes,
  ...articleRoutes,
  ...badgeRoutes,
  ...boxRoutes,
  ...charterRoutes,
  ...chatRoutes,
  ...contactRoutes,
  ...deviceRoutes,
  ...eventRoutes,
  ...homeRoutes,
  ...invitationRoutes,
  ...joinRequestRoutes,
  ...meetingRoutes,
  ...mentionRoutes,
  ...networkRoutes,
  ...organizationRoutes,
  ...ownProfileRoutes,
  ...postRoutes,
  ...profileRoutes,
  ...roleRoutes,
  ...searchRoutes,
  ...sphereRoutes,
  ...statusRoutes,
  ...surveyRoutes,
  ...uploadRoutes,
  ...widgetRoutes,
};

/** What lies outside the API: no application, no envelope. */
const pages: Routes = {
  'GET /reachability': () => new Page('', {}, 204),
  'HEAD /reachability': () => new Page('', {}, 204),
  ...chatPages,
  ...crashReportRoutes,
  ...filePages,
  ...meetingPages,
  ...gifRoutes,
  ...oauthRoutes,
  ...pictureRoutes,
  ...uploadedFileRoutes,
  ...videoProviderPages,
  ...webPages,
};

/** The word and code that end a session in the app. */
const refuseStranger = () => refuse('user_not_authenticated', undefined, -33000);

const json = (value: unknown, status = 200) =>
  new Page(JSON.stringify(value ?? {}), { 'Content-Type': 'application/json' }, status);

/**
 * Remembers what was reported, so a path the app keeps asking for is written to the terminal once.
 */
const unknownPaths = new Set<string>();

function reportUnknown(path: string) {
  if (!unknownPaths.has(path)) console.warn(`Nothing answers ${path} yet.`);
  unknownPaths.add(path);
}

/**
 * Turns a body into what routes expect: raw bytes, an object of form fields, parsed JSON, or the
 * bare text when nothing else fits. Bytes and multipart data are told apart first, since they must
 * not be decoded as text.
 */
async function readBody(request: IncomingMessage): Promise<unknown> {
  const chunks: Buffer[] = [];
  for await (const chunk of request) chunks.push(chunk);
  const bytes = Buffer.concat(chunks);
  const type = request.headers['content-type'] ?? '';
  if (type === 'application/octet-stream') return bytes;
  if (type.startsWith('multipart/form-data')) {
    // Response does the parsing of multipart data; it needs the original header, which carries the
    // boundary between the parts. Of two fields with one name, the last is kept.
    const form = await new Response(bytes, { headers: { 'Content-Type': type } }).formData();
    return Object.fromEntries(form as unknown as Iterable<[string, unknown]>);
  }
  const isZipped = request.headers['content-encoding'] === 'gzip';
  const text = String(isZipped ? gunzipSync(bytes) : bytes);
  if (text === '') return {};
  // JSON is tried whatever the type says. 'a=1&b=2' fails there and becomes { a: '1', b: '2' } if
  // it was sent as a form; other text is returned as it came.
  try {
    return JSON.parse(text);
  } catch {
    const isForm = type.startsWith('application/x-www-form-urlencoded');
    return isForm ? Object.fromEntries(new URLSearchParams(text)) : text;
  }
}

type Asked = Omit<Call, 'me' | 'params'>;

/** `me` stays empty on routes that are open to strangers. */
const run = (route: NonNullable<ReturnType<typeof findRoute>>, asked: Asked, me?: Person) =>
  route.answer({ ...asked, me: me as Person, params: route.params });

/** Runs a route of the API and puts what it says into the platform's envelope. */
async function callApi(method: string, path: string, asked: Asked, as?: string) {
  try {
    // Open routes are looked up first and work without a login, though a valid token still gives
    // them a person.
    const open = findRoute(openRoutes, method, path);
    const found = open ?? findRoute(routes, method, path);
    if (!found) {
      reportUnknown(`${method} ${path}`);
      refuse('unavailable-service');
    }
    const login = as ?? findLogin(asked.token);
    if (!open && !login) refuseStranger();
    const result = await run(found, asked, login ? findPerson(login) : undefined);
    // A route that returns nothing, such as a join, still answers `{ result: true }`.
    return json({ result: result ?? true });
  } catch (failure) {
    if (!(failure instanceof Refusal)) throw failure;
    const { code, message, data } = failure;
    return json({ error: { code, message, data } });
  }
}

async function control(method: string, path: string, asked: Asked) {
  // '/control/as/lea/spheres/accueil' splits into '', 'control', 'as', 'lea' and the rest, so
  // callApi gets '/spheres/accueil' with lea as the one who asks. This way needs neither a token
  // nor the application's name.
  const [, , , as, ...rest] = path.split('/');
  if (path.startsWith('/control/as/')) return callApi(method, `/${rest.join('/')}`, asked, as);
  const found = findRoute(controlRoutes, method, path);
  if (!found) return json({ error: `No such order: ${method} ${path}` }, 404);
  return json(await run(found, asked));
}

async function answer(request: IncomingMessage, application: string, fault?: Fault): Promise<Page> {
  const { method = 'GET', headers } = request;
  const { pathname, searchParams } = new URL(request.url ?? '/', 'http://localhost');
  const body = await readBody(request);
  const token = headers.authorization?.replace('Bearer ', '') ?? '';
  const asked = { token, query: parseQuery(searchParams), body, headers };

  // Orders leave here, so they are neither remembered nor watched for loops.
  if (pathname.startsWith('/control/')) return control(method, pathname, asked);
  remember({
    method,
    path: withoutBase(pathname),
    query: asked.query,
    body,
    login: findLogin(token) ?? null,
  });
  // The chat asks again as soon as it is answered.
  if (!pathname.endsWith('/bosh')) watchForLoop(`${method} ${request.url}`);

  // Comes after `remember` and before the routes: the request is on record, but no route runs. The
  // kinds 'late' and 'cut' pass through and are handled in createServer.
  if (fault?.kind === 'status') return new Page('', {}, 500);
  if (fault?.kind === 'refuse') {
    return json({ error: { code: 1, message: fault.message ?? 'default' } });
  }

  // Pages are matched on the full path and run without a person. What isn't a Page yet is sent as
  // plain JSON, without the envelope.
  const page = findRoute(pages, method, pathname);
  if (page) {
    const result = await run(page, asked);
    return result instanceof Page ? result : json(result);
  }
  if (!pathname.startsWith('/api/')) {
    reportUnknown(`${method} ${pathname}`);
    const type = { 'Content-Type': 'text/plain; charset=utf-8' };
    return new Page('This page belongs to the platform’s web site, which is not here.', type, 404);
  }
  const path = withoutBase(pathname);
  // Uploads and the chat library go their own ways, and don't name the application.
  const isKnown =
    /^\/(upload|discussions)\//.test(path) || headers['x-application'] === application;
  if (!isKnown) return json({ error: { code: 2, message: 'error-arg-missing' } });
  return callApi(method, path, asked);
}

function allowOtherOrigins(request: IncomingMessage, response: ServerResponse) {
  response.setHeader('Access-Control-Allow-Origin', '*');
  response.setHeader('Access-Control-Expose-Headers', 'Content-Range, Content-Length');
  if (request.method !== 'OPTIONS') return;
  response.setHeader('Access-Control-Allow-Methods', 'GET, POST, PUT, DELETE, HEAD');
  // The names asked for are repeated, because browsers don't let '*' stand for Authorization.
  response.setHeader(
    'Access-Control-Allow-Headers',
    request.headers['access-control-request-headers'] ?? '*',
  );
  response.setHeader('Access-Control-Max-Age', '600');
}

/**
 * Streams a Flow piece by piece, waiting for each write before it takes the next. A cut stops at
 * half the Content-Length: of 1000 bytes in pieces of 300, the first goes whole and leaves 500 -
 * 300 = 200, the second is trimmed to 200, and the connection is destroyed. Uncut, `left` is
 * infinite and trims nothing.
 */
async function pour(response: ServerResponse, { status, headers, pieces }: Flow, isCut: boolean) {
  response.writeHead(status, headers);
  let left = isCut ? Number(headers['Content-Length']) / 2 : Number.POSITIVE_INFINITY;
  for await (const piece of pieces) {
    await new Promise((sent) => response.write(piece.subarray(0, left), sent));
    left -= piece.length;
    if (left <= 0 || response.destroyed) return response.destroy();
  }
  response.end();
}

function send(request: IncomingMessage, response: ServerResponse, page: Page, isCut: boolean) {
  if (page instanceof Flow) return pour(response, page, isCut);
  // Addresses are filled in for JSON alone. The second pattern matches just the opening quote
  // before a path, so the path itself is kept, and one in the middle of a text stays as it is.
  const isJson = page.headers['Content-Type'] === 'application/json';
  // The world keeps its pictures as paths, and "{origin}" in its texts; answers carry whole addresses.
  const body = isJson
    ? String(page.body)
        .replaceAll('{origin}', `http://${request.headers.host}`)
        .replaceAll(/"(?=\/(file|pictures|uploads)\/)/g, `"http://${request.headers.host}`)
    : page.body;
  // Measured after the replacements and in bytes: 'é' is one character but two bytes in UTF-8.
  response.writeHead(page.status, { ...page.headers, 'Content-Length': Buffer.byteLength(body) });
  if (!isCut) return response.end(body);
  // The header has promised the full length, so the app sees a broken transfer. The connection is
  // destroyed in the callback, after the half has been handed on.
  response.write(body.slice(0, body.length / 2), () => response.destroy());
}

/** The platform's HTTP side. `application` is what "X-Application" has to hold. */
export function createServer(application: string) {
  return createHttpServer(async (request, response) => {
    const isControl = request.url?.startsWith('/control/');
    if (!isControl) allowOtherOrigins(request, response);
    // Preflights end before takeFault, so a planned fault is left for the request that follows.
    if (request.method === 'OPTIONS') return response.writeHead(204).end();
    try {
      const fault = isControl ? undefined : takeFault(request.url?.split('?')[0] ?? '');
      const page = await answer(request, application, fault);
      // The route has already run, so its effect is in place while the app still waits: one
      // second, unless the fault names a delay.
      if (fault?.kind === 'late') await sleep(fault.delay ?? 1000);
      send(request, response, page, fault?.kind === 'cut');
    } catch (failure) {
      console.error(`${request.method} ${request.url} failed:`, failure);
      response.writeHead(500).end();
    }
  });
}
