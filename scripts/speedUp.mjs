import { existsSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { gzipSync } from 'node:zlib';
import { chromium } from '@playwright/test';
import { findChromium } from './chromium.mjs';

/** Lets an exported page start as soon as a browser can. */
export async function speedUp(folder) {
  await cutMainScript(folder);
  compileWhileLoading(folder);
  compressFiles(folder);
}

/**
 * Sets apart what the first screen doesn't run, half of the main script, and cuts the rest into pieces:
 * a browser compiles several at once, but each one from its start to its end.
 */
async function cutMainScript(folder) {
  const page = path.join(folder, 'index.html');
  const html = readFileSync(page, 'utf8');
  const [tag, address] = [...html.matchAll(/<script src="([^"]+)"[^>]*><\/script>/g)].at(-1);
  const parts = readFileSync(path.join(folder, address), 'utf8').split(/\n(?=__[dr]\()/);
  const ran = await modulesOfTheFirstScreen(folder, address);

  const pieces = { later: [] };
  let module = 0;
  let length = 0;
  for (const part of parts) {
    const waits = part.startsWith('__d(') && ran && !ran.has(module++);
    if (!waits) length += part.length;
    const piece = waits ? 'later' : 1 + Math.floor(length / 600_000);
    (pieces[piece] ??= []).push(part);
  }
  const names = ['later', ...Object.keys(pieces).filter((name) => name !== 'later')].map((name) => {
    const file = address.replace('.js', `-${name}.js`);
    writeFileSync(path.join(folder, file), pieces[name].join('\n'));
    return file;
  });
  rmSync(path.join(folder, address));
  writeFileSync(page, html.replace(tag, names.map((name) => tag.replace(address, name)).join('')));
}

/**
 * The places in the main script of the modules that run until the first button shows, as seen in
 * Chromium. Without one that starts, nothing is known, and the app only starts later.
 */
async function modulesOfTheFirstScreen(folder, address) {
  const executablePath = findChromium();
  if (!executablePath) return undefined;
  const browser = await chromium.launch({ executablePath }).catch(() => undefined);
  if (!browser) return undefined;
  const page = await browser.newPage();
  // Tests may keep the machine busy beside a build.
  page.setDefaultTimeout(120_000);
  await page.route('**/*', (route) => {
    const { pathname } = new URL(route.request().url());
    const file = path.join(folder, pathname === '/' ? 'index.html' : pathname);
    return existsSync(file) ? route.fulfill({ path: file }) : route.abort();
  });
  await page.addInitScript((address) => {
    window.ran = [];
    let count = 0;
    let define;
    // The bundle's own function, to which each module is given in turn.
    Object.defineProperty(window, '__d', {
      set: (original) => {
        define = (run, ...rest) => {
          const place = document.currentScript.src.endsWith(address) ? count++ : undefined;
          const noted = (...given) => {
            window.ran.push(place);
            return run(...given);
          };
          return original(noted, ...rest);
        };
      },
      get: () => define,
    });
  }, address);
  await page.goto('http://localhost/');
  await page.getByRole('button').first().waitFor();
  const ran = await page.evaluate(() => window.ran);
  await browser.close();
  return new Set(ran);
}

/**
 * Tells the browser that nearly everything in a script runs at once, so that it compiles while it still
 * loads, not at the first call of each function. What later screens share can wait.
 */
function compileWhileLoading(folder) {
  for (const file of readdirSync(folder, { recursive: true }))
    if (file.endsWith('.js') && !/__common|-later/.test(file)) {
      const whole = path.join(folder, file);
      writeFileSync(whole, `//# allFunctionsCalledOnLoad\n${readFileSync(whole, 'utf8')}`);
    }
}

/** Leaves a compressed copy beside each text, once for all requests. */
function compressFiles(folder) {
  for (const file of readdirSync(folder, { recursive: true }))
    if (/\.(css|html|js|json|svg|ttf)$/.test(file)) {
      const whole = path.join(folder, file);
      writeFileSync(`${whole}.gz`, gzipSync(readFileSync(whole), { level: 9 }));
    }
}
