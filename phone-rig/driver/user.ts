/*
 * Plays a person at the phone. A step looks for a view by name until it is there and ready, acts
 * on it through the finger or the engine, and then mostly waits for the screen to rest. All
 * waiting goes through `until`, which also watches the complaints. Nothing is remembered between
 * steps, so they are to be awaited one after another.
 */
import { setTimeout as pause } from 'node:timers/promises';
import type { Complaint } from '../protocol.ts';
import type { EngineProcess } from './engineProcess.ts';
import type { createFinger } from './finger.ts';
import type { Screen } from './screen.ts';
import { isField, isText, roleOf, textOf, type View } from './views.ts';

const PATIENCE = 60_000;
const STILL_FRAMES = 6;

type Parts = {
  engine: EngineProcess;
  screen: Screen;
  finger: ReturnType<typeof createFinger>;
  complaints: Complaint[];
  isNetworkQuiet: () => boolean;
};

/** A text is a view's name or a part of it; a pattern fits its name or its test id. */
type Name = string | RegExp;
type Filter = (view: View) => boolean;

/**
 * A label comes before a placeholder, and that before the text, which counts only for texts and
 * views with a role. An empty label still wins, and leaves the view nameless.
 */
function nameOf(view: View): string {
  const { accessibilityLabel, placeholder } = view.props;
  const isNamedByText = isText(view) || roleOf(view);
  return accessibilityLabel ?? placeholder ?? (isNamedByText ? textOf(view) : '');
}

const isReady = ({ props: { accessibilityState } }: View) =>
  !accessibilityState?.disabled && !accessibilityState?.busy;

function lastNamed(views: View[], name: Name) {
  if (name instanceof RegExp) {
    return views.findLast((view) => name.test(nameOf(view)) || name.test(view.props.testID ?? ''));
  }
  // The whole name goes before a part of it: "Save" finds the view of just that name, even if
  // "Save all" comes later. Among equals the last one is taken.
  return (
    views.findLast((view) => nameOf(view) === name) ??
    views.findLast((view) => nameOf(view).toLowerCase().includes(name.toLowerCase()))
  );
}

/** What somebody does with the phone. Each step fails as soon as the app has complained. */
export function createUser({ engine, screen, finger, complaints, isNetworkQuiet }: Parts) {
  // The list is never emptied here, so after one complaint the following steps fail as well.
  // Repeated lines are shown once.
  function expectNoComplaint() {
    const lines = complaints.map(({ kind, text }) => `${kind}: ${text.slice(0, 1000)}`);
    if (lines.length) throw new Error(`The app complains.\n${[...new Set(lines)].join('\n')}`);
  }

  async function until<Found>(what: Name, look: () => Found | Promise<Found>) {
    // Looks again every 20 ms until the time is up. Complaints are checked before the finding is
    // returned, so a step can't succeed on a screen that has just reported an error.
    for (const end = Date.now() + PATIENCE; Date.now() < end; await pause(20)) {
      const found = await look();
      expectNoComplaint();
      if (found) return found;
    }
    throw new Error(`Waited in vain for ${what}. On the screen: ${screen.texts().join(' | ')}`);
  }

  /** Counted in the app's own frames, which a busy machine slows down with everything else. */
  const rest = () =>
    until('the screen to come to rest', async () => {
      // Both are read before the frames pass and compared afterwards. A drawing in between, or a
      // request open at either end, makes `until` try again.
      const [before, wasQuiet] = [screen.changes(), isNetworkQuiet()];
      const isStill = await engine.ask('passFrames', STILL_FRAMES);
      return isStill && wasQuiet && isNetworkQuiet() && screen.changes() === before;
    });

  const find = (name: Name, fits: Filter = () => true) =>
    until(name, () => lastNamed(screen.shown().filter(fits), name));

  const route = () => engine.ask('route');

  return {
    until,
    rest,
    route,
    find,
    async press(name: Name, role?: string) {
      // Without a role given, any view that has one will do, so a plain text of the same name
      // isn't pressed. A disabled or busy view is waited for.
      const fits = (view: View) => (role ? roleOf(view) === role : !!roleOf(view));
      const view = await find(name, (each) => fits(each) && isReady(each));
      finger.tap(view);
      await rest();
    },
    /** A long press, until what it opens is there: another route, unless `opens` names a view. */
    async hold(name: Name, opens?: Name) {
      // The route is read before the finger goes down, or the one that the press opens could be
      // taken for the old one.
      const [view, before] = [await find(name), await route()];
      finger.down(view);
      if (opens) await find(opens);
      else await until(`what ${name} opens`, async () => (await route())?.key !== before?.key);
      // Lifted only once the result is there, since lifting earlier could end the press before it
      // counts as long.
      finger.up(view);
      await rest();
    },
    async type(name: Name, text: string) {
      // The filter passes over a label that bears the same name as its field.
      finger.write(await find(name, isField), text);
      await rest();
    },
    async open(name: string, params: object = {}) {
      await engine.ask('navigate', name, params);
      await rest();
    },
    async back() {
      await engine.ask('goBack');
      await rest();
    },
    // Waits for the route alone, without a rest, so the screen may still be drawing afterwards.
    reach: (name: string) => until(name, async () => (await route())?.name === name),
  };
}
