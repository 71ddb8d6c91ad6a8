import type { Context, Hono, MiddlewareHandler } from 'hono';
import { html } from 'hono/html';
import type { BankBusiness } from './bank/BankBusiness';
import type { SignedIn } from './identity/bearer';
import { inScript, mark, webPage } from './webPage';
import type { World } from './world';

export interface InStore {
  Variables: SignedIn['Variables'] & { business: BankBusiness };
}

/**
 * Pages of the admin web app. A file in `hosts/admin-pages/` that exports `page` adds them. Below
 * "/store/<handle>/" they find the store's business in `c.get('business')`.
 */
export type AdminPage = (world: World) => Hono<InStore>;

const handleOf = (business: BankBusiness) =>
  business.connections.find(({ type }) => type === 'shop')?.domain?.split('.')[0];

/** The business of the store in the page's address, if the user has access to it. */
export const businessOf = (world: World, c: Context<InStore>) =>
  world.bank
    .businessesOf(c.get('session').person)
    .find((business) => handleOf(business) === c.req.param('store'));

/** Allows people only into their own stores. */
export const inStore =
  (world: World): MiddlewareHandler<InStore> =>
  async (c, next) => {
    const business = businessOf(world, c);
    if (!business) return notFound(c);
    c.set('business', business);
    await next();
  };

export const message = (title: string, text: unknown) =>
  webPage(title, html`${mark}<h1>${title}</h1><p>${text}</p>`);

/** Shows the message and, inside the app, reports the operation to it. */
export const tellApp = (title: string, text: string, operation: object) =>
  message(
    title,
    html`${text}<script>
      window.ReactNativeWebView?.postMessage(${inScript(JSON.stringify(operation))});
    </script>`,
  );

/** Also for what belongs to another person, so that it isn't revealed that it exists. */
export function notFound(c: Context<InStore>) {
  const login = `${new URL(c.req.url).origin.replace('//admin.', '//identity.')}/login`;
  const other = `${login}?prompt=login&redirect=${encodeURIComponent(c.req.url)}`;
  return c.html(
    message(
      'Page not found',
      html`There is no such page for ${c.get('session').person.email}.
        <a href="${other}">Use another account</a>`,
    ),
    404,
  );
}
