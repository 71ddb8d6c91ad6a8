import { html } from 'hono/html';
import type { Person } from '../people';
import { inScript, mark, webPage } from '../webPage';

interface LoginPage {
  goesTo: 'Ledgora' | 'the admin' | 'your profile';
  email?: string;
  isWrong?: boolean;
}

/** Only the app learns that the login was cancelled, so only its page has buttons for that. */
export const loginPage = ({ goesTo, email = '', isWrong }: LoginPage) =>
  webPage(
    'Sign in',
    html`${mark}
      <h1>Sign in</h1>
      <p>Continue to ${goesTo} with your Vendrix account.</p>
      ${isWrong && html`<div role="alert">The email and password don't match.</div>`}
      <form method="post">
        <label>Email<input name="email" type="email" autocomplete="username" value="${email}" required /></label>
        <label>Password<input name="password" type="password" autocomplete="current-password" required /></label>
        <button class="main" name="answer" value="signIn">Sign in</button>
        ${
          goesTo === 'Ledgora' &&
          html`<button name="answer" value="cancel" formnovalidate>Cancel</button>
            <button class="quiet" name="answer" value="deny" formnovalidate>Deny</button>`
        }
      </form>`,
  );

export const twoStepPage = () =>
  webPage(
    'Two-step authentication',
    html`${mark}
      <h1>Protect your account</h1>
      <p>With two-step authentication, a sign-in also needs your phone.</p>
      <form method="post">
        <button class="main" name="answer" value="enableTwoStep">Turn on</button>
        <button name="answer" value="skipTwoStep">Not now</button>
      </form>`,
  );

export const profilePage = ({ givenName, familyName, email, twoStepEnabled }: Person) =>
  webPage(
    'Your profile',
    html`${mark}
      <h1>${givenName} ${familyName}</h1>
      <p>${email}</p>
      <dl>
        <dt>Two-step authentication</dt><dd>${twoStepEnabled ? 'On' : 'Off'}</dd>
      </dl>`,
  );

export const problemPage = (problem: string) =>
  webPage('Something is wrong', html`${mark}<h1>This link doesn't work</h1><p>${problem}</p>`);

/** Hands the person back to the app that opened the page, and to no other page. */
export const handOverPage = (message: { type: string; url?: string }, appOrigin: string) =>
  webPage(
    'Back to Ledgora',
    html`${mark}
      <h1>Back to Ledgora</h1>
      <script>
        (window.opener ?? window.parent).postMessage(
          ${inScript(message)},
          ${inScript(appOrigin)},
        );
      </script>`,
  );
