// The app in a browser, against its own local service. With --dev it reloads on every change.
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { createServer } from 'node:net';
import { setTimeout as sleep } from 'node:timers/promises';
import { build, checkMainScript, localBuild, prepare, root } from './run.mjs';

const dev = process.argv.includes('--dev');
let metroPort = Number(process.env.METRO_PORT ?? 8081);

// Checks the port first: if the app runs already, the developer reads so before anything is
// installed.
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
  // Another project's bundler may use this port.
  while (await isAnswered()) metroPort++;
  start(['node_modules/expo/bin/cli', 'start', '--port', String(metroPort)], {
    ...localBuild,
    EXPO_OFFLINE: '1',
    EXPO_NO_TELEMETRY: '1',
    BROWSER: 'none',
    // Otherwise it downloads a debugger for phones.
    EXPO_UNSTABLE_HEADLESS: '1',
  });
  // The address is only printed once it can be opened.
  while (!isStopped && !(await isAnswered())) await sleep(100);
}
const runner = dev
  ? [
      // A changed file restarts the service, with new books and logins.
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
    // The keyboard belongs to Metro.
    'ignore',
  );
