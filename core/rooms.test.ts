import { readdirSync, readFileSync } from 'node:fs';

type Rule = { includes: string[]; linter: unknown };

/** The lint rules name every folder of `core/`: a new one that none of them knows may import anything. */
test('each folder of core is a room, and those below it may not import it', () => {
  const { overrides } = JSON.parse(readFileSync('biome.json', 'utf8')) as { overrides: Rule[] };
  const floors = overrides
    .map(({ includes, linter }) => ({
      rooms: includes.flatMap((path) => /^core\/(.+)\/\*\*$/.exec(path)?.[1] ?? []),
      rules: JSON.stringify(linter),
    }))
    .filter(({ rooms }) => rooms.length > 0);
  const folders = readdirSync('core', { withFileTypes: true })
    .filter((entry) => entry.isDirectory() && entry.name !== 'assets')
    .map(({ name }) => name);
  expect(floors.flatMap(({ rooms }) => rooms).sort()).toEqual(folders.sort());

  // The features, and the chat among them, stand on one floor.
  const features = floors.findIndex(({ rooms }) => rooms.includes('spheres'));
  const missing = floors.slice(0, -1).flatMap(({ rules }, floor) =>
    floors
      .slice(floor < features ? floor + 1 : floors.length - 1)
      .flatMap(({ rooms }) => rooms)
      .filter((room) => !rules.includes(`"**/${room}/**"`))
      .map((room) => `${floors[floor]?.rooms[0]} -> ${room}`),
  );
  expect(missing).toEqual([]);
});
