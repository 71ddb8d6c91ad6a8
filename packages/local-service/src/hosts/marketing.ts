import { Hono } from 'hono';
import { html } from 'hono/html';
import type { Host } from '../host';
import { mark, webPage } from '../webPage';

const sites: Record<string, [title: string, text: string]> = {
  www: ['Vendrix', 'Everything a business needs to sell, in one place.'],
  apps: ['App store', 'Apps that do more with your store.'],
};

/** What Vendrix tells everybody, and the apps that it offers to stores. */
export const host: Host = {
  name: /^(www|apps)\.ledgora\.localhost$/,
  create: () =>
    new Hono().get('*', (c) => {
      const [title, text] = sites[(c.req.header('host') ?? '').split('.')[0] ?? ''] ?? [
        'Vendrix',
        '',
      ];
      return c.html(webPage(title, html`${mark}<h1>${title}</h1><p>${text}</p>`));
    }),
};
