import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import path from 'node:path';

const { env, platform } = process;

/** Where browsers lie that are not on PATH. */
const installed = {
  darwin: ['Google Chrome', 'Chromium', 'Microsoft Edge'].map(
    (name) => `/Applications/${name}.app/Contents/MacOS/${name}`,
  ),
  win32: [env.ProgramFiles, env['ProgramFiles(x86)'], env.LOCALAPPDATA].flatMap((folder) =>
    ['Google/Chrome/Application/chrome.exe', 'Microsoft/Edge/Application/msedge.exe'].map((file) =>
      path.join(folder ?? '', file),
    ),
  ),
};

/**
 * On some systems the command only prints how to install the browser. On Windows it would open a
 * window.
 */
const starts = (file) =>
  existsSync(file) && (platform === 'win32' || spawnSync(file, ['--version']).status === 0);

/** The path of Chromium, or of a browser that is made of it: a setting, else what is installed. */
export const findChromium = () =>
  env.CHROMIUM ??
  [
    ...['chromium', 'chromium-browser', 'google-chrome', 'microsoft-edge'].flatMap((name) =>
      (env.PATH ?? '').split(path.delimiter).map((folder) => path.join(folder, name)),
    ),
    ...(installed[platform] ?? []),
  ].find(starts);

/** Chromium's path; Debian's package is installed where that may be. */
export function chromium() {
  const found = findChromium();
  if (found) return found;
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    console.log('Installing Chromium…');
    const apt = (...args) =>
      spawnSync('apt-get', args, {
        stdio: 'inherit',
        env: { ...env, DEBIAN_FRONTEND: 'noninteractive' },
      });
    apt('update', '-qq');
    apt('install', '-y', '-qq', '--no-install-recommends', 'chromium', 'fonts-liberation');
  }
  const now = findChromium();
  if (now) return now;
  console.error(
    'Browser tests need Chromium, Chrome or Edge: install one, or name it in CHROMIUM.',
  );
  process.exit(1);
}
