import { chromium } from '@playwright/test';
import { startPlatform } from '../local-platform/startPlatform.ts';
import { findChromium } from '../scripts/chromium.ts';
import { freePort } from '../scripts/commands.ts';
import { serve } from '../scripts/serve.ts';
import { measureAgenda } from './agenda.ts';
import { measureArticles } from './articles.ts';
import { measureBox } from './box.ts';
import { measureChat } from './chat.ts';
import { measureFeed } from './feed.ts';
import type { Stage } from './lists.ts';
import type { Measure } from './measures';
import { measurePeople } from './people.ts';
import { report } from './report.ts';
import { measureSearch } from './search.ts';
import { measureThread } from './thread.ts';

/** The screens with long lists. Each is measured with the tools of lists.ts, on a fresh world. */
const SCREENS: Record<string, (stage: Stage) => Promise<Measure[]>> = {
  agenda: measureAgenda,
  articles: measureArticles,
  box: measureBox,
  chat: measureChat,
  feed: measureFeed,
  people: measurePeople,
  search: measureSearch,
  thread: measureThread,
};

/** `folder` holds a test build: the measures reach into its store and its navigation. */
export async function reportScreens(folder: string, names = Object.keys(SCREENS)) {
  const { platform, stop } = await startPlatform();
  const port = await freePort();
  const server = await serve(folder, port);
  const browser = await chromium.launch({ executablePath: findChromium() });
  try {
    for (const [name, measure] of Object.entries(SCREENS)) {
      if (!names.includes(name)) continue;
      await platform.control('reset', {});
      report(await measure({ browser, platform, app: `http://localhost:${port}` }));
    }
  } finally {
    await browser.close();
    server.close();
    stop();
  }
}

// `node bench/screens.ts feed` measures one screen, in the build that `npm test` has left.
if (import.meta.main) await reportScreens('dist/test', process.argv.slice(2));
