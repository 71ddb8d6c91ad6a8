import { Hono } from 'hono';
import { html } from 'hono/html';
import { applyFileFault } from '../applyFileFault';
import type { Card } from '../bank/BankBusiness';
import type { Host } from '../host';

/** A number that exists here alone, in groups of four. */
const numberOf = ({ id, last4 }: Card) =>
  `4000${id.slice(-8).padStart(8, '0')}${last4}`.match(/.{4}/g)?.join(' ');

const expiry = ({ expires }: Card) =>
  expires.toLocaleDateString('en-US', { month: '2-digit', year: '2-digit', timeZone: 'UTC' });

/**
 * The card processor, which alone knows whole card numbers. Its page stands in a frame of the app and
 * says "ready" once the number can be read.
 */
export const host: Host = {
  name: 'processor.ledgora.localhost',
  create: ({ world }) =>
    new Hono().get('/card_details/v4/:secret', async (c) => {
      const owner = world.bank.cardSecrets.take(c.req.param('secret'));
      if (!owner) return c.text('This address has been used already, or never was one.', 410);
      const { card, business } = owner;
      const found = world.bank.findOwner((known) => known === business);
      const failure = found && (await applyFileFault(c, world, found.person, 'cardNumber'));
      if (failure) return failure;

      c.header('cache-control', 'no-store');
      return c.html(html`<!doctype html>
        <html lang="en">
          <meta charset="utf-8" />
          <title>Card details</title>
          <style>
            body { margin: 0; height: 100vh; display: flex; flex-direction: column; gap: 20px;
              justify-content: flex-end; font: 16px/22px Inter, system-ui, sans-serif; color: #1a1c1f; }
            dl { display: flex; gap: 32px; margin: 0; }
            dt { font-size: 12px; line-height: 16px; color: #5c6168; }
            dd { margin: 0; font-weight: 600; font-variant-numeric: tabular-nums; }
            .number { font-size: 20px; line-height: 28px; white-space: nowrap; }
          </style>
          <dl><div><dt>Card number</dt><dd class="number">${numberOf(card)}</dd></div></dl>
          <dl>
            <div><dt>Expires</dt><dd>${expiry(card)}</dd></div>
            <div><dt>Security code</dt><dd>${card.id.slice(-3)}</dd></div>
          </dl>
          <script>window.ReactNativeWebView?.postMessage('ready');</script>
        </html>`);
    }),
};
