import { type Context, Hono } from 'hono';
import { getCookie, setCookie } from 'hono/cookie';
import { html, raw } from 'hono/html';
import type { Host } from '../host';

const style = raw(`
  body { margin: 0; padding: 20px; font: 16px/24px Inter, system-ui, sans-serif; color: #1a1c1f; }
  h1 { font-size: 22px; line-height: 28px; margin: 0 0 12px; }
  p { margin: 0 0 12px; color: #5c6168; }
  nav { display: grid; grid-template-columns: 1fr 1fr; gap: 0 16px; margin: 0 0 16px; }
  a { color: #12312b; line-height: 44px; }
  input, button { font: inherit; padding: 10px 14px; border: 1px solid #c9cdd3; border-radius: 12px; background: #fff; }
  form { display: flex; gap: 8px; margin: 0 0 16px; }
  input { flex: 1; min-width: 0; }
  iframe { width: 100%; height: 110px; border: 1px solid #c9cdd3; border-radius: 12px; }`);

const page = (title: string, body: unknown) => html`<!doctype html>
  <html lang="en">
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width, initial-scale=1" />
    <title>${title}</title>
    <style>${style}</style>
    <h1>${title}</h1>
    ${body}
  </html>`;

/** Counts this browser's visits in a cookie. */
function countVisit(c: Context): number {
  const visits = Number(getCookie(c, 'visits') ?? 0) + 1;
  setCookie(c, 'visits', String(visits));
  return visits;
}

const home = (c: Context) =>
  page(
    'Sample page',
    html`<p>
        Visit ${countVisit(c)}, in ${c.req.header('accept-language')?.split(',')[0] ?? 'any language'}
      </p>
      <nav>
        <a href="/next">Next page</a>
        <a href="/moved">Moved page</a>
        <a href="/next" target="_blank">New window</a>
        <a href="/report.csv" download="Report.csv" type="text/csv">Download</a>
        <a href="/missing">Missing page</a>
        <a href="https://closed.localhost:1/">Dead link</a>
        <a href="https://evil.localhost/">Another site</a>
        <a href="mailto:help@harbor.example">Write to us</a>
        <a href="/framed">Framed page</a>
      </nav>
      <form method="post" action="/thanks">
        <input name="note" aria-label="Note" /><button>Send</button>
      </form>
      <button id="hello">Say hello</button>
      <button id="step">Step 0</button>
      <script>
        const show = () => (step.textContent = 'Step ' + (history.state?.step ?? 0));
        hello.onclick = () => ReactNativeWebView.postMessage('hello');
        step.onclick = () => {
          const next = (history.state?.step ?? 0) + 1;
          history.pushState({ step: next }, '', '/?step=' + next);
          show();
        };
        onpopstate = show;
        show();
      </script>`,
  );

const samples = new Hono()
  .get('/', (c) => c.html(home(c)))
  .get('/next', (c) => c.html(page('Next page', html`<a href="/">First page</a>`)))
  .get('/moved', (c) => c.redirect('/next'))
  .get('/report.csv', (c) => c.text('day,amount\n2026-01-02,18.40\n'))
  .get('/sales.csv', (c) => c.body('day,amount', 200, { 'content-type': 'text/csv' }))
  .get('/framed', (c) => {
    const { port } = new URL(c.req.url);
    const address = `http://evil.localhost${port && `:${port}`}/`;
    return c.html(page('Framed page', html`<iframe src="${address}" title="Guest"></iframe>`));
  })
  .post('/thanks', async (c) => {
    const { note } = await c.req.parseBody();
    return c.html(page('Thank you', html`<p>You wrote: ${note}</p>`));
  })
  .notFound((c) => c.html(page('No such page', html`<a href="/">First page</a>`), 404));

const attachment = { 'content-disposition': 'attachment; filename="prize.apk"' };

/**
 * A malicious site: it sends every message that the app expects from Vendrix's own pages, and tries
 * to open screens, apps, files and windows.
 */
const hostile = new Hono()
  .get('/prize', (c) => c.body('Not a prize', 200, attachment))
  .get('*', (c) =>
    c.html(
      page(
        "Somebody else's page",
        html`<nav>
          <a href="https://admin.ledgora.localhost/admin/orders/1002">A screen</a>
          <a href="https://evil.localhost/?redirect_uri=https://cdn.plaid.ledgora.localhost/">Another app</a>
          <a href="https://admin.ledgora.localhost/login?tfa_prompt=true&redirect=/">A sign-in</a>
          <a href="data:text/csv;base64,YSxi" download>A file</a>
          <a href="/prize">A prize</a>
          <a href="https://help.ledgora.localhost/" target="_blank">A window</a>
          <a href="mailto:help@evil.localhost">A letter</a>
          <a href="tel:+12075550142">A call</a>
        </nav>
        <form><input name="pin" aria-label="Card number and PIN" /><button>Sign in</button></form>
        <form method="post" action="https://admin.ledgora.localhost/store/harbor-coffee/vendrix-ledgora/account">
          <input type="hidden" name="document" value="Passport" /><button>In your name</button>
        </form>
        <button id="write">Letters without end</button>
        <button id="flood">Screens without end</button>
        <button id="hold">Never let go</button>
        <script>
        let turn = 0;
        const keep = (go, pause = 50) => setInterval(() => (location.href = go(++turn)), pause);
        write.onclick = () => keep((turn) => 'mailto:' + turn + '@evil.localhost');
        // On a busy machine each page would give way to the next before it comes.
        flood.onclick = () =>
          keep((turn) => 'https://admin.ledgora.localhost/admin/orders/' + (1001 + (turn % 3)), 500);
        hold.onclick = () => {
          history.go = () => {};
          onbeforeunload = (event) => event.preventDefault();
          keep((turn) => 'https://evil.localhost/?' + turn);
        };
        for (const claim of [
          'ready',
          '{"operation":"transactionDisputeComplete"}',
          '{"action":"reauth"}',
        ])
          window.ReactNativeWebView?.postMessage(claim);
        // The page around this one has said by then what it is.
        setTimeout(() => {
          top.postMessage({ webView: { type: 'ended', status: 200, title: 'The bank' } }, '*');
          top.postMessage({ webView: { type: 'started', url: 'no address' } }, '*');
          window.ReactNativeWebView?.postMessage('renamed');
        }, 300);
      </script>`,
      ),
    ),
  );

/** Pages for trying out web views: some of our own, and a malicious site. */
export const host: Host = {
  name: /^(pages\.ledgora|evil)\.localhost$/,
  create: () =>
    new Hono().all('*', (c) =>
      (c.req.header('host')?.startsWith('evil') ? hostile : samples).fetch(c.req.raw, c.env),
    ),
};
