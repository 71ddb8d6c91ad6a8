// The app in a browser, against its own local service. With --dev it reloads on every change.
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { createServer } from 'node:net';
import { setTimeout as sleep } from 'node:timers/promises';
import { build, checkMainScript, localBuild, prepare, root } from './run.mjs';

const dev = process.argv.includes('--dev');
let metroPort = Number(process.env.METRO_PORT ?? 8081);

// Whoever starts it twice hears so at once, and not after two installations in one folder.
const port = Number(process.env.PORT ?? 4400);
const place = createServer((visitor) => visitor.destroy()).listen(port, '127.0.0.1');
place.on('error', (error) => {
  console.error(
    error.code === 'EADDRINUSE'
      ? `Port ${port} is taken, perhaps by Ledgora itself. Free it, or set PORT to another one.`
      : error.message,
  );
  process.exit(1);
});
await once(place, 'listening');

await prepare();
if (!dev) {
  if (await build()) process.exit(1);
  // Only a warning: the app works with a larger script, too.
  checkMainScript();
}

const children = [];
let isStopped = false;
const start = (args, env, keyboard = 'inherit') => {
  const child = spawn(process.execPath, args, {
    cwd: root,
    stdio: [keyboard, 'inherit', 'inherit'],
    env: { ...process.env, ...env },
  });
  children.push(child);
  child.once('close', (code) => {
    stop();
    process.exitCode ??= code ?? 0;
  });
};
const stop = () => {
  isStopped = true;
  for (const child of children) child.kill();
};
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, stop);

if (dev) {
  const isAnswered = () =>
    fetch(`http://127.0.0.1:${metroPort}/status`).then(
      () => true,
      () => false,
    );
  // Another project may be open.
  while (await isAnswered()) metroPort++;
  start(['node_modules/expo/bin/cli', 'start', '--port', String(metroPort)], {
    ...localBuild,
    EXPO_OFFLINE: '1',
    EXPO_NO_TELEMETRY: '1',
    BROWSER: 'none',
    // Or it fetches a debugger for phones.
    EXPO_UNSTABLE_HEADLESS: '1',
  });
  // Whoever opens the address as soon as it is printed finds the app.
  while (!isStopped && !(await isAnswered())) await sleep(100);
}
const runner = dev
  ? [
      // With each change of the servers their books and logins begin anew.
      'node_modules/tsx/dist/cli.mjs',
      'watch',
      '--clear-screen=false',
      '--include=packages/local-service/src',
      '--include=src/api/schema.graphql',
    ]
  : ['--import', 'tsx'];
place.close();
if (!isStopped)
  start(
    [...runner, 'packages/local-service/src/main.ts'],
    { ...(dev && { METRO: String(metroPort) }) },
    // Its keys are Metro's.
    'ignore',
  );
