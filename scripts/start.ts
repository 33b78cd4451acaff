import { run, start } from './commands.ts';
import { serve } from './serve.ts';

const PORT = Number(process.env.PORT ?? 8080);
const isDevelopment = process.argv.includes('--dev');

start('node local-platform/main.ts');

if (isDevelopment) {
  start(`expo start --web --port ${PORT}`, { env: { CI: '' } });
} else {
  console.log('Building the app …');
  await run('expo export --platform web --output-dir dist/web', { quiet: true });
  await serve('dist/web', PORT);
  console.log(`\nThe app: http://localhost:${PORT}\n(Ctrl+C ends it.)`);
}
