import { html, raw } from 'hono/html';

const style = raw(`
  * { box-sizing: border-box; }
  body { margin: 0; min-height: 100vh; font: 16px/24px Inter, system-ui, sans-serif; color: #1a1c1f;
    background: #f4f5f7; display: grid; place-items: start center; }
  main { width: min(420px, 100%); padding: 56px 28px 32px; }
  .mark { width: 44px; height: 44px; border-radius: 13px; background: #12312b; color: #d8f5a2;
    display: grid; place-items: center; font-weight: 700; font-size: 22px; }
  h1 { font-size: 26px; line-height: 32px; letter-spacing: -0.02em; margin: 24px 0 6px; }
  h1:first-child { margin-top: 0; }
  h1 + dl { margin-top: 20px; }
  p { margin: 0 0 28px; color: #5c6168; }
  a { color: #12312b; font-weight: 600; }
  label { display: block; font-size: 14px; line-height: 20px; font-weight: 600; margin: 0 0 16px; }
  input, select { display: block; width: 100%; margin-top: 6px; padding: 13px 14px; font: inherit;
    font-size: 16px; font-weight: 400; border: 1px solid #c9cdd3; border-radius: 12px; background: #fff; color: inherit; }
  input:focus, select:focus { outline: 2px solid #12312b; outline-offset: -1px; }
  button { width: 100%; padding: 14px; margin-top: 12px; border: 0; border-radius: 14px;
    font: inherit; font-weight: 600; cursor: pointer; background: transparent; color: #1a1c1f; }
  button.main { background: #12312b; color: #fff; margin-top: 8px; }
  button.quiet { color: #6b7077; font-weight: 500; font-size: 14px; }
  dl { display: grid; grid-template-columns: auto 1fr; gap: 12px 20px; margin: 0 0 28px;
    padding: 18px 20px; border-radius: 16px; background: #fff; font-size: 15px; line-height: 22px; }
  dt { color: #5c6168; }
  dd { margin: 0; text-align: right; font-weight: 600; overflow-wrap: anywhere; }
  [role=alert] { padding: 12px 14px; border-radius: 12px; background: #fdecea; color: #93231a;
    font-size: 14px; line-height: 20px; margin: 0 0 20px; }`);

/**
 * Answers replace the page. Sent as usual, each form would leave an entry in the history of the
 * browser around the app, and its back button would seem dead. In a web view the app sees to that.
 */
const script = raw(`
  document.forms[0]?.addEventListener('submit', async (event) => {
    if (window.ReactNativeWebView) return;
    event.preventDefault();
    const body = new FormData(event.target, event.submitter);
    const answer = await fetch(location.href, { method: 'POST', body });
    const page = await answer.text();
    // A login is needed first.
    if (!page) return location.reload();
    document.open();
    document.write(page);
    document.close();
  });`);

/** A page of one of Vendrix's web sites: narrow, with at most one form, which is sent to its own address. */
export const webPage = (title: string, body: unknown) => html`<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width, initial-scale=1" />
    <title>${title}</title>
    <style>${style}</style>
  </head>
  <body><main>${body}</main><script>${script}</script></body>
</html>`;

export const mark = html`<div class="mark" aria-hidden="true">V</div>`;

export const longDate = (date: Date) =>
  date.toLocaleDateString('en-US', { dateStyle: 'long', timeZone: 'UTC' });
export const usd = (cents: number) =>
  (cents / 100).toLocaleString('en-US', { style: 'currency', currency: 'USD' });

export const facts = (rows: [name: string, value: unknown][]) =>
  html`<dl>${rows.map(([name, value]) => html`<dt>${name}</dt><dd>${value}</dd>`)}</dl>`;

/** A value as it may stand in a script. */
export const inScript = (value: unknown) => raw(JSON.stringify(value).replaceAll('<', '\\u003c'));

/** Goes on to another page. Browsers that don't ask the web view by themselves do it by `leaveFor`. */
export const onward = (url: string) =>
  raw(`window.leaveFor?.(${inScript(url)}) || location.replace(${inScript(url)});`);

/** Leads to another page by a script, so that the web view around it is asked, as for any link. */
export const onwardPage = (url: string) =>
  webPage('One moment', html`${mark}<h1>One moment…</h1><script>${onward(url)}</script>`);
