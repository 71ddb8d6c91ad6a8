import type { Page } from '@playwright/test';
import { bundle } from '../../scripts/bundle.mjs';

const scripts: Record<string, Promise<string>> = {};

const html = `<!doctype html><title>Bench</title>
<style>html, body, #root { height: 100%; margin: 0 } body { overflow: hidden } #root { display: flex }</style>
<div id="root"></div><script src="/bench.js"></script>`;

/** Serves a small app from this folder for every page of the site. */
export async function serveBench(page: Page, name = 'app') {
  const contents = await (scripts[name] ??= bundle(`e2e/bench/${name}.tsx`));
  await page.route('**/*', (route) =>
    route.request().url().endsWith('/bench.js')
      ? route.fulfill({ contentType: 'text/javascript', body: contents })
      : route.fulfill({
          contentType: 'text/html',
          headers: { 'access-control-allow-origin': '*' },
          body: html,
        }),
  );
}
