import { Hono } from 'hono';
import { html } from 'hono/html';
import type { Host } from '../host';
import { mark, webPage } from '../webPage';

/** Vendrix's documents about its products. */
export const host: Host = {
  name: 'docs.ledgora.localhost',
  create: () =>
    new Hono().get('/third-party-open-source-info/*', (c) =>
      c.html(
        webPage(
          'Open source attribution',
          html`${mark}
            <h1>Open source attribution</h1>
            <p>Here stand the libraries that the app is built on, each with its licence.</p>`,
        ),
      ),
    ),
};
