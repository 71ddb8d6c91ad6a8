// The app in a browser, against its own local service. With --dev it reloads on every change.
import { spawn } from 'node:child_process';
import { setTimeout as sleep } from 'node:timers/promises';
import { build, localBuild, prepare, root } from './run.mjs';

const dev = process.argv.includes('--dev');
let metroPort = Number(process.env.METRO_PORT ?? 8081);

await prepare();
if (!dev && (await build())) process.exit(1);

const children = [];
let isStopped = false;
const start = (args, env) => {
  const child = spawn(process.execPath, args, {
    cwd: root,
    stdio: 'inherit',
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
  });
  // Whoever opens the address as soon as it is printed finds the app.
  while (!isStopped && !(await isAnswered())) await sleep(100);
}
if (!isStopped)
  start(['--import', 'tsx', 'packages/local-service/src/main.ts'], {
    ...(dev && { METRO: String(metroPort) }),
  });
