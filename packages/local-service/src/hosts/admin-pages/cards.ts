import { type Context, Hono } from 'hono';
import { html } from 'hono/html';
import { type AdminPage, type InStore, message, notFound } from '../../adminPage';
import type { Card } from '../../bank/BankBusiness';
import { activateCard, issueCard, replaceCard } from '../../bank/issueCard';
import { facts, longDate, mark, webPage } from '../../webPage';

const reasons = {
  lost: 'It is lost',
  stolen: 'It was stolen',
  damaged: 'It is damaged',
  expired: 'It expires soon',
} as const;
const isReason = (value: unknown): value is keyof typeof reasons => String(value) in reasons;

const cardOf = (c: Context<InStore>) =>
  c.get('business').cards.find(({ id, heldBy }) => id === c.req.param('id') && !heldBy);
/** Cards that can still be used, have run out, or were blocked because of fraud. */
const isReplaceable = (c: Context<InStore>, { id, status, cancellationReason }: Card) =>
  !c.get('business').cards.some(({ replacementForId }) => replacementForId === id) &&
  (status !== 'canceled' || cancellationReason === 'user_reported_fraud');
const nameOf = ({ kind, last4 }: Card) =>
  `${kind === 'virtual' ? 'Virtual' : 'Physical'} card ·· ${last4}`;

/** Replacing a card, and activating a virtual one. */
export const page: AdminPage = () =>
  new Hono<InStore>()
    .get('/store/:store/finance/cards/:id/replace', (c) => {
      const card = cardOf(c);
      if (!card) return notFound(c);
      if (!isReplaceable(c, card))
        return c.html(message('This card has been replaced', nameOf(card)));
      const { shippingAddress, address } = c.get('business');
      const { address1, city, province, zip } = shippingAddress ?? address;
      return c.html(
        webPage(
          'Replace a card',
          html`${mark}
            <h1>Replace a card</h1>
            <p>${nameOf(card)}</p>
            ${card.kind === 'physical' && facts([['Sent to', `${address1}, ${city}, ${province} ${zip}`]])}
            <form method="post">
              <label>Why?<select name="reason">
                ${Object.entries(reasons).map(([value, text]) => html`<option value="${value}">${text}</option>`)}
              </select></label>
              <button class="main">Order replacement</button>
            </form>`,
        ),
      );
    })
    .post(async (c) => {
      const card = cardOf(c);
      const reason = (await c.req.formData()).get('reason');
      if (!card || !isReason(reason) || !isReplaceable(c, card)) return notFound(c);
      const business = c.get('business');
      // A card that only runs out works until its replacement is activated.
      const replacement =
        reason === 'expired' || card.status === 'canceled'
          ? issueCard(
              business,
              card.accountId,
              card.kind,
              business.shippingAddress ?? business.address,
              card,
            )
          : replaceCard(business, card, reason);
      return c.html(
        message(
          'Your new card is ordered',
          replacement.delivery
            ? `It should arrive by ${longDate(replacement.delivery.expected)}.`
            : `${nameOf(replacement)} is ready to use.`,
        ),
      );
    })
    .get('/store/:store/finance/cards/:id/activate', (c) => {
      const card = cardOf(c);
      if (!card) return notFound(c);
      if (card.status !== 'inactive')
        return c.html(message('There is nothing to activate', nameOf(card)));
      if (card.kind === 'physical')
        return c.html(message('Activate it in the app', 'There you choose its PIN, too.'));
      return c.html(
        webPage(
          'Activate a card',
          html`${mark}
            <h1>Activate a card</h1>
            <p>${nameOf(card)}</p>
            <form method="post"><button class="main">Activate</button></form>`,
        ),
      );
    })
    .post((c) => {
      const card = cardOf(c);
      if (card?.status !== 'inactive' || card.kind === 'physical') return notFound(c);
      activateCard(c.get('business'), card);
      return c.html(message('Your card is active', 'You can pay with it from now on.'));
    });
