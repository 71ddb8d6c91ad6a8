import { type Context, Hono } from 'hono';
import { html } from 'hono/html';
import { type AdminPage, type InStore, message, notFound } from '../../adminPage';
import { facts, mark, usd, webPage } from '../../webPage';

const products = [
  { id: '71', name: 'House blend, 1 kg', cents: 24_00 },
  { id: '72', name: 'Pour-over kettle', cents: 68_00 },
  { id: '73', name: 'Paper filters', cents: 6_50 },
];
const orders = products.map((product, i) => ({ id: String(1001 + i), pieces: i + 1, product }));

/** The links of a page, one below the other. */
const links = (all: [address: string, text: string, more?: string][]) =>
  html`<nav>${all.map(
    ([address, text, target]) =>
      html`<p><a href="${address}" target="${target ?? '_self'}">${text}</a></p>`,
  )}</nav>`;
const inThisStore = (c: Context<InStore>, path: string) => `/store/${c.req.param('store')}${path}`;

/** A few pages of the store's own business, with links of every kind. */
export const page: AdminPage = () =>
  new Hono<InStore>()
    .get('/store/:store/home', (c) =>
      c.html(
        webPage(
          'Home',
          html`${mark}
            <h1>${c.get('business').name}</h1>
            ${links([
              [inThisStore(c, '/orders'), 'Orders'],
              [inThisStore(c, '/products/71'), 'Best seller'],
              [inThisStore(c, '/bench'), 'What pages can do in the app'],
              [inThisStore(c, '/staff'), 'People with access'],
              ['/admin/orders/1002', 'An order, by its old address'],
              ['https://www.ledgora.localhost/', 'About Vendrix'],
              ['https://apps.ledgora.localhost/', 'App store'],
              ['https://help.ledgora.localhost/', 'Help in a new window', '_blank'],
              ['mailto:help@harbor.example', 'Write to us'],
              ['https://evil.localhost/', 'A page of somebody else'],
              [inThisStore(c, '/framed'), 'A page with somebody else’s inside'],
              [inThisStore(c, '/gone'), 'A page that is gone'],
              [inThisStore(c, '/broken'), 'A page that fails'],
            ])}`,
        ),
      ),
    )
    .get('/store/:store/orders', (c) =>
      c.html(
        webPage(
          'Orders',
          html`<h1>Orders</h1>
            ${links(orders.map(({ id, product }) => [inThisStore(c, `/orders/${id}`), `#${id}: ${product.name}`]))}`,
        ),
      ),
    )
    .get('/store/:store/orders/:id', (c) => {
      const order = orders.find(({ id }) => id === c.req.param('id'));
      if (!order) return notFound(c);
      const { id, pieces, product } = order;
      return c.html(
        webPage(
          `Order #${id}`,
          html`<h1>Order #${id}</h1>
            ${facts([
              [product.name, `${pieces} ×`],
              ['Paid', usd(pieces * product.cents)],
            ])}
            ${links([
              [inThisStore(c, `/products/${product.id}`), product.name],
              [inThisStore(c, '/orders'), 'All orders'],
              [inThisStore(c, '/home'), 'Home'],
            ])}`,
        ),
      );
    })
    .get('/store/:store/products/:id', (c) => {
      const product = products.find(({ id }) => id === c.req.param('id'));
      if (!product) return notFound(c);
      return c.html(
        webPage(
          product.name,
          html`<h1>${product.name}</h1>
            ${facts([['Price', usd(product.cents)]])}
            ${links([[inThisStore(c, '/orders'), 'Orders']])}`,
        ),
      );
    })
    .get('/store/:store/staff', (c) => {
      const { person } = c.get('session');
      const login = `/login?tfa_prompt=true&redirect=${encodeURIComponent(c.req.path)}`;
      return person.twoStepEnabled
        ? c.html(message('People with access', person.email))
        : c.redirect(login);
    })
    .get('/store/:store/framed', (c) => {
      const { port } = new URL(c.req.url);
      const address = `http://evil.localhost${port && `:${port}`}/`;
      return c.html(
        webPage(
          'Framed page',
          html`<h1>Framed page</h1><iframe src="${address}" title="Guest"></iframe>`,
        ),
      );
    })
    .get('/store/:store/broken', (c) =>
      c.html(message('This page has a problem', 'Please try again in a moment.'), 500),
    );
