import { html, raw } from 'hono/html';

const style = raw(`
  * { box-sizing: border-box; }
  body { margin: 0; min-height: 100vh; font: 16px/24px Inter, system-ui, sans-serif; color: #1a1c1f;
    background: #f4f5f7; display: grid; place-items: start center; }
  main { width: min(420px, 100%); padding: 56px 28px 32px; }
  .mark { width: 44px; height: 44px; border-radius: 13px; background: #12312b; color: #d8f5a2;
    display: grid; place-items: center; font-weight: 700; font-size: 22px; }
  h1 { font-size: 26px; line-height: 32px; letter-spacing: -0.02em; margin: 24px 0 6px; }
  p { margin: 0 0 28px; color: #5c6168; }
  label { display: block; font-size: 14px; line-height: 20px; font-weight: 600; margin: 0 0 16px; }
  input { display: block; width: 100%; margin-top: 6px; padding: 13px 14px; font: inherit;
    border: 1px solid #c9cdd3; border-radius: 12px; background: #fff; }
  input:focus { outline: 2px solid #12312b; outline-offset: -1px; }
  button { width: 100%; padding: 14px; margin-top: 12px; border: 0; border-radius: 14px;
    font: inherit; font-weight: 600; cursor: pointer; background: transparent; color: #1a1c1f; }
  button.main { background: #12312b; color: #fff; margin-top: 8px; }
  button.quiet { color: #7a8088; font-weight: 500; font-size: 14px; }
  [role=alert] { padding: 12px 14px; border-radius: 12px; background: #fdecea; color: #93231a;
    font-size: 14px; line-height: 20px; margin: 0 0 20px; }`);

/**
 * Answers replace the page. Sent as usual, each form would leave an entry in the history of the
 * browser around the app, and its back button would seem dead.
 */
const script = raw(`
  document.forms[0]?.addEventListener('submit', async (event) => {
    event.preventDefault();
    const body = new FormData(event.target, event.submitter);
    const answer = await fetch(location.href, { method: 'POST', body });
    const page = await answer.text();
    document.open();
    document.write(page);
    document.close();
  });`);

const page = (title: string, body: unknown) => html`<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width, initial-scale=1" />
    <title>${title}</title>
    <style>${style}</style>
  </head>
  <body><main>${body}</main><script>${script}</script></body>
</html>`;

const mark = html`<div class="mark" aria-hidden="true">V</div>`;

export const loginPage = ({ email = '', problem = '' }: { email?: string; problem?: string }) =>
  page(
    'Sign in',
    html`${mark}
      <h1>Sign in</h1>
      <p>Continue to Ledgora with your Vendrix account.</p>
      ${problem && html`<div role="alert">${problem}</div>`}
      <form method="post">
        <label>Email<input name="email" type="email" autocomplete="username" value="${email}" required /></label>
        <label>Password<input name="password" type="password" autocomplete="current-password" required /></label>
        <button class="main" name="answer" value="signIn">Sign in</button>
        <button name="answer" value="cancel" formnovalidate>Cancel</button>
        <button class="quiet" name="answer" value="deny" formnovalidate>Deny</button>
      </form>`,
  );

export const twoStepPage = () =>
  page(
    'Two-step authentication',
    html`${mark}
      <h1>Protect your account</h1>
      <p>With two-step authentication, a sign-in also needs your phone.</p>
      <form method="post">
        <button class="main" name="answer" value="enableTwoStep">Turn on</button>
        <button name="answer" value="skipTwoStep">Not now</button>
      </form>`,
  );

export const problemPage = (problem: string) =>
  page('Something is wrong', html`${mark}<h1>This link doesn't work</h1><p>${problem}</p>`);

/** Hands the person back to the app that opened the page, and to no other page. */
export const handOverPage = (message: { type: string; url?: string }, appOrigin: string) =>
  page(
    'Back to Ledgora',
    html`${mark}
      <h1>Back to Ledgora</h1>
      <script>
        (window.opener ?? window.parent).postMessage(
          ${raw(JSON.stringify(message).replaceAll('<', '\\u003c'))},
          ${raw(JSON.stringify(appOrigin))},
        );
      </script>`,
  );
