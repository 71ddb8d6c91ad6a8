import { Observability } from '@ledgora/observability';
import { keyStore, sha256, uuid } from '@ledgora/platform';
import { getItem, OPEN_PAYMENT_KEY_PREFIX, removeItem, saveItem } from '#core/storage';
import { watchPresence } from './presence';
import { resultIsRead } from './reading';

/** So long after the form was closed, the same inputs are meant as a new payment. */
const LIFETIME_MS = 60 * 60 * 1000;

/** Whether something so long ago has nothing to do with what people want now. */
export const isLongAgo = (time: number) => Date.now() - time >= LIFETIME_MS;

export interface Payment {
  /** The bank carries out all requests with one key only once. */
  idempotencyKey: string;
  /** When it was tried first, in milliseconds. */
  startedAt: number;
}

/**
 * A payment, from its first press until people have read what became of it. All forms with the same inputs hold
 * the same one. It is stored as it is, and tells nobody anything: digests, times and what the bank said.
 */
export interface OpenPayment extends Payment {
  /** The digest of its inputs, under which it is stored. */
  key: string;
  /** When it was sent last, whatever the answer was. */
  sentAt: number;
  /** When each request without an answer was sent. Any of them may have moved the money. */
  silences: number[];
  /** How many of these the bank has turned away, so that nobody needs to hear that they may have moved money. */
  turnedAway: number;
  /**
   * The bank has said no to an earlier press. The network may have sent its request twice by itself, and this
   * was the answer to the second: what the bank says to the same key now tells.
   */
  wasRefused: boolean;
  /** It has no hour as long as it has `silences`. */
  lastsUntilRead: boolean;
  /** Its hour began then. */
  keptAt: number;
}

/** Afterwards the same inputs are another payment. */
const isAlive = ({ lastsUntilRead, silences, keptAt }: OpenPayment) =>
  (lastsUntilRead && silences.length > 0) || Date.now() < keptAt + LIFETIME_MS;

/** Money is worth more than tidiness: a failing storage stops no payment and undoes none. */
async function attempt<T>(step: string, work: () => Promise<T>): Promise<T | undefined> {
  try {
    return await work();
  } catch (error) {
    Observability.logger.warn({
      tags: ['openPayments', step],
      message: 'Exception using the storage of open payments',
      error,
    });
    return undefined;
  }
}

/**
 * Keeps each payment from before it is sent until people have read what became of it, so that it is found
 * again also after a logout, or when the app ends before that.
 */
export class OpenPayments {
  /**
   * What the phone's storage has, or would have if it weren't full or broken. Those that are over stay, as null:
   * where the storage keeps them, the next ones would pass for them.
   */
  readonly #known = new Map<string, OpenPayment | null>();

  /** Finds the payment with these inputs, or makes it. */
  async open(inputs: unknown): Promise<OpenPayment> {
    const key = await this.#load(inputs);
    // Nothing is awaited from here on: a second form would make another payment of the same wish.
    const found = this.#find(key);
    if (found) return found;
    const now = Date.now();
    const payment: OpenPayment = {
      key,
      idempotencyKey: uuid(),
      startedAt: now,
      sentAt: now,
      silences: [],
      turnedAway: 0,
      wasRefused: false,
      lastsUntilRead: false,
      keptAt: now,
    };
    this.#known.set(key, payment);
    return payment;
  }

  /** False once people have read what became of it: then the same inputs are another payment. */
  isOpen = (payment: OpenPayment) => this.#known.get(payment.key) === payment;

  /** Stores that a request has no answer yet: it is about to be sent, and the app may end at any moment. */
  async begin(payment: OpenPayment, lastsUntilRead = false): Promise<number> {
    const sentAt = Date.now();
    payment.sentAt = sentAt;
    payment.silences.push(sentAt);
    payment.lastsUntilRead = lastsUntilRead;
    await this.keep(payment);
    return sentAt;
  }

  /** Stores what is known of it by now, and lets its hour begin anew. */
  async keep(payment: OpenPayment) {
    // A late answer to an earlier form doesn't concern the payment that came after.
    if (!this.isOpen(payment)) return;
    payment.keptAt = Date.now();
    await attempt('keep', () => saveItem(payment.key, payment));
  }

  /**
   * Gives it other inputs. It stays the same payment; only where it was refused, and somebody still has to hear
   * of an earlier one with those inputs, it is that one.
   */
  async correct(payment: OpenPayment, inputs: unknown): Promise<OpenPayment> {
    const key = await this.#load(inputs);
    if (!this.isOpen(payment)) return payment;
    const other = this.#find(key);
    // The app may have ended before anybody heard of that one, and now it is tried again.
    if (other?.silences.length && payment.silences.length === 0) {
      await this.end(payment);
      return other;
    }
    const earlierKey = payment.key;
    this.#known.set(earlierKey, null);
    this.#known.set(key, payment);
    payment.key = key;
    // In this order: the app may end in between, and must not lose it.
    await this.keep(payment);
    await this.#remove(earlierKey);
    return payment;
  }

  /** Has to follow a definite answer: the same inputs are another payment from now on. */
  async end(payment: OpenPayment) {
    if (!this.isOpen(payment)) return;
    this.#known.set(payment.key, null);
    await this.#remove(payment.key);
  }

  /**
   * Ends a payment that has just been told as made. The phone may end the app when nobody has looked yet: then
   * the next try is still the same payment.
   */
  async endOnceRead(payment: OpenPayment) {
    const isStillHere = watchPresence();
    await resultIsRead();
    if (isStillHere()) await this.end(payment);
  }

  /** Forgets those that are too old to matter. */
  async tidy() {
    await attempt('tidy', async () => {
      for (const key of await keyStore.getAllKeys()) {
        if (!key.startsWith(OPEN_PAYMENT_KEY_PREFIX)) continue;
        const payment = await getItem<OpenPayment>(key);
        if (!payment || !isAlive(payment)) await this.#remove(key);
      }
    });
  }

  /** Gives the digest of the inputs. What is stored under it is known from then on. */
  async #load(inputs: unknown): Promise<string> {
    const key = OPEN_PAYMENT_KEY_PREFIX + (await sha256(JSON.stringify(inputs)));
    if (this.#known.has(key)) return key;
    const stored = await attempt('open', () => getItem<OpenPayment>(key));
    if (stored && !this.#known.has(key)) this.#known.set(key, stored);
    return key;
  }

  #find(key: string): OpenPayment | undefined {
    const known = this.#known.get(key);
    return known && isAlive(known) ? known : undefined;
  }

  /** The next one with the same inputs may have been stored there by now: that one stays. */
  async #remove(key: string) {
    if (!this.#find(key)) await attempt('end', () => removeItem(key));
  }
}

export const openPayments = new OpenPayments();
