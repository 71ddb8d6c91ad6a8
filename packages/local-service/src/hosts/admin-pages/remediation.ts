import { Hono } from 'hono';
import { html } from 'hono/html';
import { type AdminPage, type InStore, message } from '../../adminPage';
import { mark, webPage } from '../../webPage';

/** Asks who owns the business, for as long as the bank doesn't know. */
export const page: AdminPage = () =>
  new Hono<InStore>()
    .get('/store/:store/vendrix-ledgora/profile-assessment/remediation', (c) =>
      c.html(
        c.get('business').needsInformation
          ? webPage(
              'Update your business details',
              html`${mark}
                <h1>Who owns ${c.get('business').name}?</h1>
                <p>Name everybody who holds a quarter of it or more.</p>
                <form method="post">
                  <label>Owner<input name="owner" autocomplete="name" data-kept required /></label>
                  <label>Share in percent<input name="share" type="number" min="25" max="100" data-kept required /></label>
                  <button class="main">Submit</button>
                </form>`,
            )
          : message('All is up to date', 'There is nothing that we need from you.'),
      ),
    )
    .post((c) => {
      c.get('business').needsInformation = false;
      return c.html(message('Thank you', 'Your details are up to date. You can close this page.'));
    });
