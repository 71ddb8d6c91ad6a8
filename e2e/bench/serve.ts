import path from 'node:path';
import type { Page } from '@playwright/test';
import { build } from 'esbuild';

const endings = ['.tsx', '.ts', '.js', '.json'];
const scripts: Record<string, Promise<string>> = {};

const bundle = async (name: string) => {
  const { outputFiles } = await build({
    entryPoints: [path.join(__dirname, `${name}.tsx`)],
    bundle: true,
    write: false,
    jsx: 'automatic',
    alias: { 'react-native': 'react-native-web' },
    resolveExtensions: [...endings.map((ending) => `.web${ending}`), ...endings],
    loader: { '.js': 'jsx', '.png': 'dataurl' },
    define: {
      'process.env.NODE_ENV': '"production"',
      'process.env.EXPO_PUBLIC_BUILD_FLAVOUR': '"development"',
      'process.env.EXPO_PUBLIC_SERVICE_ENVIRONMENT': '"local"',
      'process.env.EXPO_PUBLIC_IS_INTERNAL_BUILD': '"false"',
      __DEV__: 'false',
      global: 'globalThis',
    },
    logLevel: 'error',
  });
  return outputFiles[0]?.text ?? '';
};

const html = `<!doctype html><title>Bench</title>
<style>html, body, #root { height: 100%; margin: 0 } body { overflow: hidden } #root { display: flex }</style>
<div id="root"></div><script src="/bench.js"></script>`;

/** Serves a small app from this folder for every page of the site. */
export async function serveBench(page: Page, name = 'app') {
  const contents = await (scripts[name] ??= bundle(name));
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
