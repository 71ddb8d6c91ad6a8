import { type Context, Hono } from 'hono';
import { html } from 'hono/html';
import { type AdminPage, type InStore, message, notFound, tellApp } from '../../adminPage';
import { mark, webPage } from '../../webPage';

/** Proves to the lender who the owner is. References may hold slashes. */
export const page: AdminPage = () =>
  new Hono<InStore>()
    .get('/store/:store/fundara/profile-assessment/interview/fundara/:reference{.+}', (c) => {
      const check = checkOf(c);
      if (!check) return notFound(c);
      if (check.status === 'passed')
        return c.html(message('You are verified', 'There is nothing left to do.'));
      return c.html(
        webPage(
          'Verify your identity',
          html`${mark}
            <h1>Verify your identity</h1>
            <p>Our lending partner has to know who owns the business.</p>
            <form method="post">
              <label>Date of birth<input name="born" type="date" autocomplete="off" required /></label>
              <label>Last four digits of your SSN
                <input name="ssn" inputmode="numeric" pattern="[0-9]{4}" autocomplete="off" required />
              </label>
              <button class="main">Verify</button>
            </form>`,
        ),
      );
    })
    .post((c) => {
      const check = checkOf(c);
      if (!check) return notFound(c);
      check.status = 'passed';
      const done = { operation: 'fundaraLineKycComplete' };
      return c.html(tellApp('Thank you', 'You are verified.', done));
    });

function checkOf(c: Context<InStore>) {
  const reference = Buffer.from(c.req.param('reference') ?? '', 'base64').toString();
  return c
    .get('business')
    .credit?.identityChecks.find(
      (check) => encodeURIComponent(check.reference ?? '') === reference,
    );
}
