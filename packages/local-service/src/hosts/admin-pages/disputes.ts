import { type Context, Hono } from 'hono';
import { html } from 'hono/html';
import { type AdminPage, type InStore, message, notFound, tellApp } from '../../adminPage';
import { disputability } from '../../bank/answers/transactions';
import { isCardPayment, openDispute } from '../../bank/days/disputes';
import { replaceCard } from '../../bank/issueCard';
import { facts, longDate, mark, usd, webPage } from '../../webPage';

/** What may become of a dispute. At a real bank chance decides. */
const outcomes = {
  complete: 'All goes well',
  withCard: 'All goes well, and the card is replaced',
  onlyCard: 'The card is replaced, the dispute fails',
  noCard: 'The dispute is submitted, no card comes',
};

/** Disputing a card payment that wasn't one's own. */
export const page: AdminPage = () =>
  new Hono<InStore>()
    .get('/store/:store/ledgora/account/:account/transaction/:transaction/dispute', (c) => {
      const entry = entryOf(c);
      if (!entry) return notFound(c);
      const status = disputability(entry);
      if (status === 'dispute_already_exists')
        return c.html(message('You have disputed this payment', entry.title));
      if (status !== 'disputable')
        return c.html(message('This payment can’t be disputed', entry.title));
      return c.html(
        webPage(
          'Dispute transaction',
          html`${mark}
            <h1>What happened?</h1>
            ${facts([
              [entry.title, usd(-entry.cents)],
              ['Paid', longDate(entry.date)],
            ])}
            <form method="post">
              <label>Reason<select name="reason">
                <option>I don’t know this payment</option>
                <option>I was charged twice</option>
                <option>I never got what I paid for</option>
              </select></label>
              <label>In this trial<select name="outcome">
                ${Object.entries(outcomes).map(([id, label]) => html`<option value="${id}">${label}</option>`)}
              </select></label>
              <button class="main">Submit dispute</button>
            </form>`,
        ),
      );
    })
    .post(async (c) => {
      const business = c.get('business');
      const entry = entryOf(c);
      const status = entry && disputability(entry);
      // The answer to the first request got lost, and the form is sent again.
      if (status === 'dispute_already_exists') return c.html(submitted());
      if (!entry || status !== 'disputable') return notFound(c);
      const outcome = (await c.req.formData()).get('outcome');
      if (outcome === 'onlyCard') {
        const card = business.cards.find(({ id }) => id === entry.details.cardId);
        const replacement =
          business.cards.find(({ replacementForId }) => card && replacementForId === card.id) ??
          (card && replaceCard(business, card, 'fraud_dispute'));
        return c.html(
          tellApp('Your card is replaced', 'We could not submit the dispute. Please try again.', {
            operation: 'transactionDisputePartialFailure',
            replacementCardId: replacement?.id,
          }),
        );
      }
      openDispute(business, entry, { isCardLost: outcome === 'withCard' });
      return c.html(
        outcome === 'noCard'
          ? tellApp('Dispute submitted', 'We could not replace your card.', {
              operation: 'transactionDisputePartialFailure',
            })
          : submitted(),
      );
    });

const submitted = () =>
  tellApp('Dispute submitted', 'We’ll tell you what comes of it.', {
    operation: 'transactionDisputeComplete',
  });

const entryOf = (c: Context<InStore>) =>
  c
    .get('business')
    .ledger.entries.filter(isCardPayment)
    .find(
      ({ id, accountId }) =>
        id === c.req.param('transaction') && accountId === c.req.param('account'),
    );
