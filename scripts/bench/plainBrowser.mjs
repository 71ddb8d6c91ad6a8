import { spawn } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { chromium } from '../chromium.mjs';

/** Chromium without Playwright, whose inspector slows down some scripts more than others. */
export async function launchPlainBrowser() {
  const profile = mkdtempSync(path.join(tmpdir(), 'browser-'));
  const browser = spawn(
    chromium(),
    ['--headless', '--no-sandbox', '--remote-debugging-pipe', `--user-data-dir=${profile}`],
    { stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'] },
  );
  const ended = new Promise((resolve) => browser.once('close', resolve));
  const [, , , commands, answers] = browser.stdio;

  // Messages are JSON, each with a zero behind it.
  const waiting = new Map();
  let rest = '';
  answers.setEncoding('utf8').on('data', (text) => {
    const messages = (rest + text).split('\0');
    rest = messages.pop();
    for (const { id, result, error } of messages.map((message) => JSON.parse(message))) {
      if (error) throw new Error(error.message);
      waiting.get(id)?.(result);
      waiting.delete(id);
    }
  });
  let id = 0;
  const send = (method, params = {}, sessionId) =>
    new Promise((resolve) => {
      waiting.set(++id, resolve);
      commands.write(`${JSON.stringify({ id, method, params, sessionId })}\0`);
    });

  return {
    /** A tab with an empty cache and storage. */
    async newTab({ width, height }) {
      const { browserContextId } = await send('Target.createBrowserContext');
      const { targetId } = await send('Target.createTarget', {
        url: 'about:blank',
        browserContextId,
        width,
        height,
      });
      const { sessionId } = await send('Target.attachToTarget', { targetId, flatten: true });
      return {
        send: (method, params) => send(method, params, sessionId),
        close: () => send('Target.disposeBrowserContext', { browserContextId }),
      };
    },
    async close() {
      await send('Browser.close');
      await ended;
      // Its child processes end a moment later, and still write files.
      rmSync(profile, { recursive: true, force: true, maxRetries: 10 });
    },
  };
}
