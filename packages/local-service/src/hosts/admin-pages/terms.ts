import { Hono } from 'hono';
import { html } from 'hono/html';
import { type AdminPage, type InStore, notFound } from '../../adminPage';
import { webPage } from '../../webPage';

const terms: Record<string, { title: string; clauses: string[] }> = {
  commercial: {
    title: 'Commercial account agreement',
    clauses: [
      'This account is for your business. Money that you need at home belongs in an account of your own.',
      'Deposits are held by our partner bank and insured up to the legal limit.',
      'We tell you of changes to this agreement 30 days before they count.',
    ],
  },
  banking: {
    title: 'Vendrix Ledgora terms of service',
    clauses: [
      'Keep your phone and your PIN to yourself. Tell us at once if somebody else has them.',
      'Transfers that you confirm are yours.',
      'You can close your accounts at any time, once their balance is zero.',
    ],
  },
  cardholder: {
    title: 'Cardholder agreement',
    clauses: [
      'The card belongs to the person whose name it carries.',
      'Lock a lost card in the app at once, and order a new one.',
      'You have 60 days to dispute a payment that you did not make.',
    ],
  },
  apyRewards: {
    title: 'Earnings rate terms',
    clauses: [
      'Your balance earns every day. What it has earned is paid on the first of each month.',
      'The rate can change on any day. The account page always shows the present one.',
    ],
  },
};

/** What merchants agree to. */
export const page: AdminPage = () =>
  new Hono<InStore>().get('/store/:store/vendrix-ledgora/terms/:name', (c) => {
    const text = terms[c.req.param('name')];
    if (!text) return notFound(c);
    return c.html(
      webPage(
        text.title,
        html`<h1>${text.title}</h1>
          ${text.clauses.map((clause, i) => html`<p>${i + 1}. ${clause}</p>`)}
          <p><a href="/store/${c.req.param('store')}/home">To your store</a></p>`,
      ),
    );
  });
