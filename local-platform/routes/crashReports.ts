import type { Routes } from '../call.ts';
import { seeded } from '../world.ts';

/** What the app's crash reporter sent: `type` is "event" for an error. */
type Item = { type: string; content: unknown };

export const crashReports = seeded(() => ({ items: [] as Item[] }));

const parse = (line: string) => {
  try {
    return JSON.parse(line);
  } catch {
    return line;
  }
};

export const crashReportRoutes: Routes = {
  /** An envelope: a line about itself, then two lines for each item, its head and its content. */
  'POST /api/:project/envelope/': ({ body }) => {
    const [, ...lines] = String(body).split('\n').filter(Boolean).map(parse);
    for (let i = 0; i + 1 < lines.length; i += 2) {
      crashReports.items.push({ type: lines[i].type, content: lines[i + 1] });
    }
  },
};
