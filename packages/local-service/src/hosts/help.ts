import { Hono } from 'hono';
import { html } from 'hono/html';
import type { Host } from '../host';
import { mark, webPage } from '../webPage';

const inWords = (part: string) =>
  part.replace(/^./, (letter) => letter.toUpperCase()).replaceAll('-', ' ');

/** The help centre. Whatever the app links to there opens as a page of that name. */
export const host: Host = {
  name: 'help.ledgora.localhost',
  create: () =>
    new Hono().get('*', (c) => {
      const topic = c.req.path.split('/').filter(Boolean).at(-1);
      const title = topic ? inWords(topic) : 'How can we help?';
      return c.html(
        webPage(
          title,
          html`${mark}
            <h1>${title}</h1>
            <p>${
              topic
                ? 'Here stands what merchants ask about this, and what to do.'
                : 'Find answers about your accounts, cards and transfers, or write to us.'
            }</p>
            ${topic && html`<a href="/">All topics</a>`}`,
        ),
      );
    }),
};
