import { Hono } from 'hono';
import { html } from 'hono/html';
import { type AdminPage, type InStore, message } from '../../adminPage';
import { mark, webPage } from '../../webPage';

/** The bank account's own page, where people prove who they are when the bank asks for that. */
export const page: AdminPage = () =>
  new Hono<InStore>()
    .get('/store/:store/vendrix-ledgora/account', (c) => {
      const { name, restriction } = c.get('business');
      if (restriction === 'PENDING_REMEDIATION')
        return c.html(
          message('We’re reviewing your documents', 'This takes one to two business days.'),
        );
      if (restriction !== 'ACTIVE')
        return c.html(message(name, 'Your account is in good standing.'));
      return c.html(
        webPage(
          'Verify your identity',
          html`${mark}
            <h1>Verify your identity</h1>
            <p>Some transfers of ${name} are on hold until we know it’s you.</p>
            <form method="post">
              <label>Document<select name="document">
                <option>Driver’s license</option><option>Passport</option>
              </select></label>
              <label>Its number<input name="number" autocomplete="off" required /></label>
              <button class="main">Submit</button>
            </form>`,
        ),
      );
    })
    .post((c) => {
      const business = c.get('business');
      if (business.restriction === 'ACTIVE') business.restriction = 'PENDING_REMEDIATION';
      return c.html(message('Thank you', 'We’ll look at your documents within two business days.'));
    });
