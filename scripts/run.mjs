import { spawn } from 'node:child_process';
import { createHash } from 'node:crypto';
import { once } from 'node:events';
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
import { alone } from './alone.mjs';

// Some packages load modules by `require`.
if (!process.features.require_module) {
  console.error(
    `Ledgora needs Node 20.19, 22.12 or a newer one. This is ${process.versions.node}.`,
  );
  process.exit(1);
}

export const root = path.join(import.meta.dirname, '..');
export const offline = { EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', CI: '1' };

/** What a build that talks to the local service is made with; a store build sets its own. */
export const localBuild = {
  EXPO_PUBLIC_SERVICE_ENVIRONMENT: 'local',
  EXPO_PUBLIC_BUILD_FLAVOUR: 'development',
};

/** Runs a program to its end, without arguments a line of the shell; resolves with its exit code. */
export const run = (command, args, env = {}) =>
  new Promise((resolve) =>
    spawn(command, args ?? [], {
      cwd: root,
      stdio: 'inherit',
      env: { ...process.env, ...env },
      shell: !args,
    }).once('close', (code) => resolve(code ?? 1)),
  );

/** Makes everything that is gathered or installed rather than committed. */
export const prepare = () =>
  alone('installing', async () => {
    await install();
    const code = await run(process.execPath, ['scripts/generate.mjs']);
    if (code !== 0) process.exit(code);
  });

/** Installs the packages that package-lock.json names, unless they are there. */
export async function install() {
  const stamp = path.join(root, 'node_modules/.ledgora');
  const lock = createHash('sha256')
    .update(readFileSync(path.join(root, 'package-lock.json')))
    .digest('hex');
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === lock) return;
  console.log('Installing packages…');
  // On Windows npm is a script, which only the shell can start; elsewhere the shell gives way to it.
  const exec = process.platform === 'win32' ? '' : 'exec ';
  const npm = spawn(`${exec}npm ci --prefer-offline --loglevel=error`, {
    cwd: root,
    stdio: 'inherit',
    shell: true,
  });
  // Without this, npm continues for half a minute after Ctrl-C.
  const stop = () => npm.kill('SIGKILL');
  for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, stop);
  const [code] = await once(npm, 'close');
  for (const signal of ['SIGINT', 'SIGTERM']) process.off(signal, stop);
  if (code !== 0) process.exit(code ?? 1);
  writeFileSync(stamp, lock);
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
  'scripts/run.mjs',
];

const webScripts = 'dist/web/_expo/static/js/web';

function mainScriptSize() {
  const folder = path.join(root, webScripts);
  return Math.max(...readdirSync(folder).map((file) => statSync(path.join(folder, file)).size));
}

/** Contains the main script's size. Written last, since an interrupted export leaves files that look complete. */
const stampOf = (platform) => path.join(root, 'dist', `${platform}.built`);

/** In bytes. Users wait for this script before they see anything. */
const largestMainScript = 3_300_000;

/** Prints an error if the main script of the web bundle is too large. Returns an exit code. */
export function checkMainScript() {
  const size = Number(readFileSync(stampOf('web'), 'utf8'));
  if (size <= largestMainScript) return 0;
  console.error(
    `The main script has ${size} bytes, more than ${largestMainScript}: something that one screen ` +
      'needs loads with the app. Often it is an index file that everybody imports.',
  );
  return 1;
}

/** Phones get bytecode, which tests can't run. Here its compiler only checks the script. Returns an exit code. */
function compileForPhone() {
  if (process.platform === 'linux' && process.arch !== 'x64') {
    console.log("Hermes's compiler hasn't checked the bundle: on Linux it needs an x64 processor.");
    return 0;
  }
  const { fileMetadata } = JSON.parse(readFileSync(path.join(root, 'dist/android/metadata.json')));
  const script = path.join('dist/android', fileMetadata.android.bundle);
  const systems = { darwin: 'osx-bin', linux: 'linux64-bin', win32: 'win64-bin' };
  const compiler = `node_modules/hermes-compiler/hermesc/${systems[process.platform]}/hermesc`;
  // Nobody reads this file, but /dev/null won't do: as root, the compiler would replace it.
  const out = 'dist/android/index.hbc';
  return run(path.join(root, compiler), ['-O', '-w', '-emit-binary', '-out', out, script]);
}

/** Bundles the app for one platform, unless that bundle is newer than all that it is made of. */
export const build = (platform = 'web') => alone('building', () => bundle(platform));

async function bundle(platform) {
  const stamp = stampOf(platform);
  const folder = path.join(root, 'dist', platform);
  const changed = Math.max(...bundled.map((file) => newest(path.join(root, file))));
  if (existsSync(folder) && existsSync(stamp) && statSync(stamp).mtimeMs > changed) return 0;
  console.log(`Building the ${platform} bundle…`);
  rmSync(stamp, { force: true });
  const started = new Date();
  const cli = ['node_modules/expo/bin/cli', 'export', '-p', platform];
  // As Gradle does for Hermes.
  if (platform === 'android') cli.push('--no-bytecode', '--no-minify');
  const code = await run(process.execPath, [...cli, '--output-dir', `dist/${platform}`], {
    ...offline,
    ...localBuild,
  });
  if (code !== 0) return code;
  if (platform === 'android' && (await compileForPhone()) !== 0) return 1;
  let size = '';
  if (platform === 'web') {
    size = mainScriptSize();
    // Imported only here, since it needs packages that `prepare` installs.
    await (await import('./speedUp.mjs')).speedUp(folder);
  }
  writeFileSync(stamp, `${size}`);
  utimesSync(stamp, started, started);
  return 0;
}
