import { asBuildEnvironment } from '../local-platform/settings.ts';
import { startPlatform } from '../local-platform/startPlatform.ts';
import { freePort, run, start } from './commands.ts';
import { serve } from './serve.ts';

const isDevelopment = process.argv.includes('--dev');

const port = await freePort(Number(process.env.PORT ?? 8080));
const platformPort = await freePort(4010);
const pushPort = await freePort(platformPort + 1);
const { platform, welcome } = await startPlatform({ port: platformPort, pushPort, isHeard: true });
const env = asBuildEnvironment(platform.env);

if (!isDevelopment) {
  process.stdout.write('Building the app ');
  const atWork = setInterval(() => process.stdout.write('.'), 1000);
  await run('expo export --platform web --output-dir dist/web', { quiet: true, env });
  clearInterval(atWork);
  await serve('dist/web', port);
}

console.log(`\n\nThe app: http://localhost:${port}  (Ctrl+C ends it)`);
console.log(
  'A long press on "Conçu par", at the foot of its first page, opens the form for these accounts.\n',
);
console.log(welcome);

if (isDevelopment) start(`expo start --web --port ${port}`, { env: { ...env, CI: '' } });
