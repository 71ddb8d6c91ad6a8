import { Hono } from 'hono';
import { html } from 'hono/html';
import { type AdminPage, type InStore, notFound } from '../../adminPage';
import { statusOf } from '../../bank/Ledger';
import { facts, longDate, mark, usd, webPage } from '../../webPage';

/** What the payments of customers cost the store. */
const FEE_SHARE = 0.029;

/** What customers paid, and what of it has gone to the bank. */
export const page: AdminPage = () =>
  new Hono<InStore>().get('/store/:store/payments/payouts/:id', (c) => {
    const entry = c
      .get('business')
      .ledger.entries.find(
        ({ gid, details }) =>
          details?.kind === 'payout' && gid.split('/').at(-1) === c.req.param('id'),
      );
    if (!entry) return notFound(c);
    const sales = Math.round(entry.cents / (1 - FEE_SHARE));
    return c.html(
      webPage(
        'Payout',
        html`${mark}
          <h1>${usd(entry.cents)}</h1>
          <p>${statusOf(entry) === 'POSTED' ? 'Paid out' : 'On its way'} · ${longDate(entry.date)}</p>
          ${facts([
            ['Sales', usd(sales)],
            ['Fees', usd(entry.cents - sales)],
            ['Payout', usd(entry.cents)],
          ])}`,
      ),
    );
  });
