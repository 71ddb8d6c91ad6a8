import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import {
  existsSync,
  readdirSync,
  readFileSync,
  rmSync,
  statSync,
  utimesSync,
  writeFileSync,
} from 'node:fs';
import path from 'node:path';
import { gzipSync } from 'node:zlib';

export const root = path.join(import.meta.dirname, '..');
export const offline = { EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', CI: '1' };

/** What a build that talks to the local service is made with; a store build sets its own. */
export const localBuild = {
  EXPO_PUBLIC_SERVICE_ENVIRONMENT: 'local',
  EXPO_PUBLIC_BUILD_FLAVOUR: 'development',
};

/** Runs a program to its end; resolves with its exit code. */
export const run = (command, args, env = {}) =>
  new Promise((resolve) =>
    spawn(command, args, { cwd: root, stdio: 'inherit', env: { ...process.env, ...env } }).once(
      'close',
      (code) => resolve(code ?? 1),
    ),
  );

const must = async (...call) => {
  const code = await run(...call);
  if (code !== 0) process.exit(code);
};

/** Makes everything that is gathered or installed rather than committed. */
export async function prepare() {
  const stamp = path.join(root, 'node_modules/.ledgora');
  const lock = createHash('sha256')
    .update(readFileSync(path.join(root, 'package-lock.json')))
    .digest('hex');
  if (!existsSync(stamp) || readFileSync(stamp, 'utf8') !== lock) {
    console.log('Installing packages…');
    await must('npm', ['ci', '--prefer-offline', '--loglevel=error']);
    writeFileSync(stamp, lock);
  }
  await must(process.execPath, ['scripts/generate.mjs']);
}

const newest = (file) => {
  const stat = statSync(file);
  return stat.isDirectory()
    ? Math.max(
        0,
        ...readdirSync(file)
          .filter((name) => name !== 'node_modules')
          .map((name) => newest(path.join(file, name))),
      )
    : stat.mtimeMs;
};

const bundled = [
  'src',
  'packages',
  'public',
  'index.ts',
  'app.json',
  'babel.config.js',
  'metro.config.js',
  'package-lock.json',
];

const webScripts = 'dist/web/_expo/static/js/web';

/** What everybody waits for before the first drawing, in bytes. */
const largestMainScript = 3_300_000;
function mainScriptSize() {
  const folder = path.join(root, webScripts);
  return Math.max(...readdirSync(folder).map((file) => statSync(path.join(folder, file)).size));
}

/**
 * Cuts the page's long scripts between two modules: a browser reads several at once, but each one
 * from its start to its end.
 */
function cutLongScripts(folder) {
  const page = path.join(folder, 'index.html');
  const longest = 1_000_000;
  const cut = (tag, address) => {
    const script = readFileSync(path.join(folder, address), 'utf8');
    const count = Math.ceil(script.length / longest);
    const starts = Array.from({ length: count }, (_, i) =>
      i === 0 ? 0 : script.indexOf('\n__d(', (script.length * i) / count) + 1,
    );
    if (count === 1 || starts.lastIndexOf(0) > 0) return tag;
    const parts = starts.map((start, i) => [
      address.replace('.js', `-${i + 1}.js`),
      script.slice(start, starts[i + 1]),
    ]);
    for (const [name, text] of parts) writeFileSync(path.join(folder, name), text);
    rmSync(path.join(folder, address));
    return parts.map(([name]) => tag.replace(address, name)).join('');
  };
  const html = readFileSync(page, 'utf8');
  writeFileSync(page, html.replace(/<script src="([^"]+)"[^>]*><\/script>/g, cut));
}

/**
 * Tells the browser that nearly everything runs at once, so that it compiles while it still loads, not
 * at the first call of each function. What later screens share can wait.
 */
function compileWhileLoading(folder) {
  for (const file of readdirSync(folder, { recursive: true }))
    if (file.endsWith('.js') && !file.includes('__common')) {
      const whole = path.join(folder, file);
      writeFileSync(whole, `//# allFunctionsCalledOnLoad\n${readFileSync(whole, 'utf8')}`);
    }
}

/** Lets an exported page start as soon as a browser can. */
export function speedUp(folder) {
  cutLongScripts(folder);
  compileWhileLoading(folder);
  compressFiles(folder);
}

/** Leaves a compressed copy beside each text, once for all requests. */
function compressFiles(folder) {
  for (const file of readdirSync(folder, { recursive: true }))
    if (/\.(css|html|js|json|svg|ttf)$/.test(file)) {
      const whole = path.join(folder, file);
      writeFileSync(`${whole}.gz`, gzipSync(readFileSync(whole), { level: 9 }));
    }
}

/** Bundles the app for one platform, unless that bundle is newer than all that it is made of. */
export async function build(platform = 'web') {
  // Written last: an export that was broken off leaves files that look finished.
  const stamp = path.join(root, 'dist', `${platform}.built`);
  const changed = Math.max(...bundled.map((file) => newest(path.join(root, file))));
  if (existsSync(stamp) && statSync(stamp).mtimeMs > changed) return 0;
  console.log(`Building the ${platform} bundle…`);
  rmSync(stamp, { force: true });
  const started = new Date();
  const code = await run(
    process.execPath,
    ['node_modules/expo/bin/cli', 'export', '-p', platform, '--output-dir', `dist/${platform}`],
    { ...offline, ...localBuild },
  );
  if (code !== 0) return code;
  if (platform === 'web' && mainScriptSize() > largestMainScript) {
    console.error(
      `The main script has ${mainScriptSize()} bytes, more than ${largestMainScript}: something that ` +
        'one screen needs loads with the app. Often it is an index file that everybody imports.',
    );
    return 1;
  }
  if (platform === 'web') speedUp(path.join(root, 'dist/web'));
  writeFileSync(stamp, '');
  utimesSync(stamp, started, started);
  return 0;
}

/** Chromium's path: a setting, else the one on PATH, else Debian's package when that may be installed. */
export function chromium() {
  const find = () =>
    ['chromium', 'chromium-browser', 'google-chrome']
      .flatMap((name) =>
        (process.env.PATH ?? '').split(':').map((folder) => path.join(folder, name)),
      )
      .find(existsSync);
  const found = process.env.CHROMIUM ?? find();
  if (found) return found;
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    console.log('Installing Chromium…');
    const apt = (...args) =>
      spawnSync('apt-get', args, {
        stdio: 'inherit',
        env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
      });
    apt('update', '-qq');
    apt('install', '-y', '-qq', '--no-install-recommends', 'chromium', 'fonts-liberation');
  }
  const now = find();
  if (!now) throw new Error('Browser tests need Chromium: install it, or name it in CHROMIUM.');
  return now;
}
