import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { rmSync } from 'node:fs';
import { connect, createServer } from 'node:net';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';

/**
 * Keeps two commands in this folder from disturbing each other: the second one waits until the
 * first has done its work.
 */
export async function alone(what, work) {
  // The lock is a local socket. It stops answering when its process ends, even after a crash.
  const folder = createHash('sha256')
    .update(import.meta.dirname + what)
    .digest('hex')
    .slice(0, 12);
  const place =
    process.platform === 'win32'
      ? `\\\\.\\pipe\\ledgora-${folder}`
      : path.join(tmpdir(), `ledgora-${folder}`);
  const holder = createServer((visitor) => visitor.destroy());
  const isTaken = () =>
    once(holder.listen(place), 'listening').then(
      () => false,
      ({ code }) => code === 'EADDRINUSE',
    );
  const isAnswered = () =>
    new Promise((resolve) => connect(place, () => resolve(true)).on('error', () => resolve(false)));

  let hasTold = false;
  while (await isTaken()) {
    if (!(await isAnswered())) {
      rmSync(place, { force: true });
      continue;
    }
    if (!hasTold) console.log(`Another start is ${what} in this folder. Waiting for it…`);
    hasTold = true;
    await sleep(500);
  }
  try {
    return await work();
  } finally {
    holder.close();
  }
}
