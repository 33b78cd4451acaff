import type { Page, Request } from '@playwright/test';
import { expect, type Platform, test } from './app.ts';
import { message, openChat } from './chats.ts';
import { signInAs } from './session.ts';
import { enterSphere } from './stacks.ts';

const REACHABILITY = 'GET /reachability';
const HELD = 'the chat’s empty request';

const MINUTES = 10;
/** The chat's server holds an empty request, and after 25 s of silence a second one looks whether it still does. */
const MOST = { [REACHABILITY]: MINUTES + 3, [HELD]: (MINUTES * 60) / 25 + 3 };
/** Shorter than any request may take: each step's requests are answered before the next. */
const STEP_SECONDS = 5;

/** The live connection's sign of life. Its timer runs in a worker, where the time isn't played. */
const MQTT_PING = Buffer.from([0xc0, 0]);

const isChat = (request: Request) => request.url().endsWith('/bosh');

function nameOf(request: Request) {
  if (isChat(request) && /^<body [^>]*\/>$/.test(request.postData() ?? '')) return HELD;
  return `${request.method()} ${new URL(request.url()).pathname}`;
}

/** Everything that leaves the page, to whichever host. */
function watchTraffic(page: Page) {
  const traffic = { sent: [] as string[], open: new Set<Request>() };
  page.on('request', (request) => {
    traffic.sent.push(nameOf(request));
    traffic.open.add(request);
  });
  page.on('requestfinished', (request) => traffic.open.delete(request));
  page.on('requestfailed', (request) => traffic.open.delete(request));
  page.on('websocket', (socket) => {
    traffic.sent.push(`a socket to ${socket.url()}`);
    socket.on('framesent', ({ payload }) => {
      if (!MQTT_PING.equals(Buffer.from(payload))) traffic.sent.push(`a live message: ${payload}`);
    });
  });
  return traffic;
}

type Traffic = ReturnType<typeof watchTraffic>;

/** Plays the time on the phone, and on the chat's server, which holds a request for a minute at most. */
async function play(page: Page, { control }: Platform, traffic: Traffic, seconds: number) {
  // The chat's server holds one request: on a busy machine, time must not pass before it has answered others.
  const isAnswered = () =>
    [...traffic.open].every(isChat) && [...traffic.open].filter(isChat).length < 2;
  for (let second = 0; second < seconds; second += STEP_SECONDS) {
    if (second % 50 === 0) await control('chat/waits/end', {});
    await page.clock.runFor(STEP_SECONDS * 1000);
    await expect.poll(isAnswered, { intervals: [10] }).toBe(true);
  }
}

const PLACES: Record<string, (page: Page) => Promise<unknown>> = {
  'on the home': async () => {},
  'in a sphere': async (page) => {
    await enterSphere(page, 'cafe');
    await expect(page.getByTestId(/^post /).first()).toBeVisible();
  },
  'in a chat': async (page) => {
    await openChat(page, 'Les anciens');
    await expect(message(page, '(n° 1000)')).toBeVisible();
  },
};

for (const [place, goThere] of Object.entries(PLACES)) {
  test(`left alone ${place}, the app only keeps its three connections`, async ({
    page,
    platform,
  }) => {
    test.slow();
    const traffic = watchTraffic(page);
    await page.clock.install();
    await signInAs(page, platform, 'lea');
    await page.goto('/');
    await expect(page.getByRole('tab', { name: /^Discussions, 1/ })).toBeVisible();
    await goThere(page);
    // What the opening has set going: read marks, pictures, live topics.
    await play(page, platform, traffic, 30);

    traffic.sent.length = 0;
    await play(page, platform, traffic, MINUTES * 60);
    expect(new Set(traffic.sent)).toEqual(new Set([REACHABILITY, HELD]));
    for (const [kind, most] of Object.entries(MOST)) {
      const count = traffic.sent.filter((name) => name === kind).length;
      expect(count, kind).toBeLessThanOrEqual(most);
    }
  });
}
