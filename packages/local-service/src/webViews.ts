import { type Context, Hono, type MiddlewareHandler } from 'hono';
import { getCookie } from 'hono/cookie';
import { html, raw } from 'hono/html';
import type { PageRecord, PageRequest } from '../../platform/src/web-view/pageProtocol';
import { browserScript } from './browserScript';
import { inScript, onward } from './webPage';

const appHost = /^ledgora\.localhost(:|$)/;
const ownOrigin = /\.ledgora\.localhost(:\d+)?$/;
const requestField = /[?&]web-view=([^&#]*)/;

/** What a page load led to, where it wasn't a page. */
export type OtherAnswer = { mimeType: string } | { redirect: string };
interface AnnouncedPage {
  request: PageRequest;
  form?: File;
  answer(other?: OtherAnswer): void;
}

/** The script by which a page takes part in the app's web view. */
const readAgent = browserScript('../../platform/src/web-view/pageAgent.ts');

/**
 * The servers' part in the web views of a phone that is a browser. The app announces each page that it
 * loads there, at `/__web-view/<id>`, and names that id in the address. So a request gets headers and a
 * form as a phone would send them, and the page gets a script that tells the app what it does.
 */
export function webViews(): MiddlewareHandler {
  const announced = new Map<string, AnnouncedPage>();
  /** For each announced page; nothing if it was one. The app waits for it. */
  const answers = new Map<string, Promise<OtherAnswer | undefined>>();
  const own = new Hono()
    .put('/__web-view/:id', async (c) => {
      if (!appHost.test(c.req.header('host') ?? '')) return c.body(null, 403);
      const { request, form } = await c.req.parseBody();
      const id = c.req.param('id');
      const answer = new Promise<OtherAnswer | undefined>((answer) =>
        announced.set(id, {
          request: JSON.parse(String(request)),
          form: form as File | undefined,
          answer,
        }),
      );
      answers.set(id, answer);
      return c.body(null, 204);
    })
    .get('/__web-view/empty', emptyStore)
    .get('/__web-view/:id', async (c) => {
      const id = c.req.param('id');
      const other = await answers.get(id);
      answers.delete(id);
      return other ? c.json(other) : c.body(null, 204);
    });

  return async (c, next) => {
    if (c.req.path.startsWith('/__web-view/')) return own.fetch(c.req.raw);
    const isFramed = c.req.header('sec-fetch-dest') === 'iframe';
    if (!isFramed || appHost.test(c.req.header('host') ?? '')) return next();

    const id = requestField.exec(c.req.url)?.[1] ?? '';
    const page = announced.get(id);
    announced.delete(id);
    if (page) {
      const headers = new Headers(c.req.raw.headers);
      const { userAgent, headers: more } = page.request;
      for (const [name, value] of Object.entries({ 'user-agent': userAgent, ...more }))
        if (value) headers.set(name, value);
      // As in any browser, another site's form is sent without cookies.
      if (page.form && !ownOrigin.test(headers.get('origin') ?? '')) headers.delete('cookie');
      c.req.raw = new Request(c.req.url.replace(requestField, ''), {
        headers,
        ...(page.form && { method: 'POST', body: await page.form.arrayBuffer() }),
      });
    }
    if (page?.request.html === undefined) await next();
    else c.res = await c.html(page.request.html);
    const other = page && otherAnswer(c.res, c.req.url, page.form !== undefined);
    page?.answer(other);
    if (other) {
      const headers = new Headers();
      for (const cookie of c.res.headers.getSetCookie()) headers.append('set-cookie', cookie);
      // With this status the browser stays on the previous page, as a phone does.
      c.res = new Response(null, { status: 204, headers });
    } else c.res = await withAgent(c.res, page?.request);
  };
}

/** A redirect, which the app is asked about, or a file, which web views pass to the app. */
function otherAnswer(
  { status, headers }: Response,
  url: string,
  isForm: boolean,
): OtherAnswer | undefined {
  const target = status < 400 && headers.get('location');
  if (target) return { redirect: new URL(target, url).href };
  if (isForm) return undefined;
  const [mimeType = ''] = headers.get('content-type')?.split(';') ?? [];
  const isShown = /^($|text\/(?!csv)|image\/|application\/json)/.test(mimeType);
  const isAttached = headers.get('content-disposition')?.startsWith('attachment');
  return status === 200 && (isAttached || !isShown) ? { mimeType } : undefined;
}

/**
 * In a frame inside a page, a redirect becomes a page that goes on by itself. A refusal in plain text becomes
 * one that tells its status, as phones do.
 */
async function withAgent(answer: Response, record?: PageRecord): Promise<Response> {
  const target = answer.status < 400 && answer.headers.get('location');
  const isPage = answer.headers.get('content-type')?.startsWith('text/html');
  if (!target && !isPage && answer.status < 400) return answer;
  const page = target
    ? `<!doctype html><script>${onward(target)}</script>`
    : isPage
      ? await answer.text()
      : String(await html`<!doctype html><pre>${await answer.text()}</pre>`);
  const start = /^\s*<!doctype[^>]*>/i.exec(page)?.[0] ?? '';
  const forPage = record && JSON.stringify({ ...record, headers: undefined, html: undefined });
  // A phone's scroll bars lie over the page and take no room.
  const agent = html`<style>* { scrollbar-width: none }</style>
<script data-record="${forPage ?? ''}">${raw(await readAgent())}</script>`;

  const headers = new Headers(answer.headers);
  for (const name of ['location', 'content-length']) headers.delete(name);
  headers.set('content-type', 'text/html; charset=UTF-8');
  const status = target ? 200 : answer.status;
  return new Response(`${start}${agent}${page.slice(start.length)}`, { status, headers });
}

/**
 * The isolated frames of one browser page share their cookies and storage. This page empties them, for
 * its host, before a new view loads the address that follows.
 */
function emptyStore(c: Context) {
  for (const name of Object.keys(getCookie(c)))
    c.header('set-cookie', `${name}=; Path=/; Max-Age=0`, { append: true });
  const { origin, port } = new URL(c.req.url);
  const asked = new URL(c.req.query('to') ?? '/', origin);
  const target = asked.origin === origin ? asked.href : '/';
  return c.html(html`<!doctype html><script>
    const tell = (isReady) =>
      parent.postMessage(
        { webView: { type: 'preparing', isReady } },
        'http://ledgora.localhost${port && `:${port}`}',
      );
    tell(false);
    const empty = async () => {
      localStorage.clear();
      sessionStorage.clear();
      for (const { name } of await indexedDB.databases()) indexedDB.deleteDatabase(name);
      for (const name of await caches.keys()) await caches.delete(name);
    };
    // Not earlier: the app would take the end of this page for that of the next one.
    addEventListener('load', () =>
      empty().finally(() => {
        tell(true);
        location.replace(${inScript(target)});
      }),
    );
  </script>`);
}
