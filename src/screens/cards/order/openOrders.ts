import { uuid } from '@ledgora/platform';

/** After this long the same order is meant as a new one. */
const LIFETIME_MS = 60 * 60 * 1000;

/** When each order that has no answer yet was sent last, and with which key. */
const openOrders = new Map<string, { idempotencyKey: string; sentAt: number }>();

/**
 * The key for an order. Whoever closes the sheet before the bank has answered, and opens it again,
 * still means the same card, so it gets the key that was sent for it. Kept in memory: after a new
 * start of the app, all pages know the cards that there are.
 */
export function keyForOrder(order: string): string {
  const open = openOrders.get(order);
  return open && Date.now() - open.sentAt < LIFETIME_MS ? open.idempotencyKey : uuid();
}

/** To be called before an order is sent. Gives what to call once the bank has said yes or no. */
export function beginOrder(order: string, idempotencyKey: string) {
  const wasOpen = openOrders.has(order);
  openOrders.set(order, { idempotencyKey, sentAt: Date.now() });
  return (answer: 'placed' | 'refused') => {
    // A no to this request says nothing about one before it.
    if (answer === 'placed' || !wasOpen) openOrders.delete(order);
  };
}
