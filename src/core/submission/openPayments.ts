import { Observability } from '@ledgora/observability';
import { keyStore, sha256, uuid } from '@ledgora/platform';
import { getItem, OPEN_PAYMENT_KEY_PREFIX, removeItem, saveItem } from '#core/storage';
import { whenResultRead } from './reading';
import { watchUserSession } from './userSession';

/** An idempotency key expires this long after its form was closed. Then the same inputs are a new payment. */
const KEY_LIFETIME_MS = 60 * 60 * 1000;

/** Whether a request was sent so long ago that the user means a new one now. */
export const isLongAgo = (time: number) => Date.now() - time >= KEY_LIFETIME_MS;

export interface Payment {
  /** The bank executes all requests with the same key only once. */
  idempotencyKey: string;
  /** When it was first tried, in milliseconds. */
  startedAt: number;
}

/**
 * A payment, from the first press until the user has read its result. All forms with the same inputs share it.
 * What is stored of it contains no personal data: digests, times and outcomes.
 */
export interface OpenPayment extends Payment {
  /** The storage key: a digest of the inputs. */
  key: string;
  /** When it was last sent. */
  sentAt: number;
  /** When each request was sent that has no answer yet, or whose success the user hasn't read. */
  unansweredAt: number[];
  /** How many of these were denied access to the bank, and so can't have moved the money. */
  deniedCount: number;
  /**
   * The bank has refused an earlier press. The network may have sent that request twice, and the refusal may
   * answer the second one only: sending the same key again shows whether the first one succeeded.
   */
  wasRefused: boolean;
  /** Its key doesn't expire while it has `unansweredAt`. */
  lastsUntilRead: boolean;
  /** When it was last stored. Its key's lifetime counts from then. */
  keptAt: number;
}

/** Whether its key is still valid. Afterwards the same inputs are a new payment. */
const isAlive = ({ lastsUntilRead, unansweredAt, keptAt }: OpenPayment) =>
  (lastsUntilRead && unansweredAt.length > 0) || Date.now() < keptAt + KEY_LIFETIME_MS;

/** Logs storage errors instead of throwing them: they must not stop a payment. */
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
 * Stores each payment before it is sent, until the user has read its result. After a logout or a restart of the
 * app, the same inputs still get the same idempotency key.
 */
export class OpenPayments {
  /**
   * A copy of the storage, which also works when that is full or broken. Payments that have ended stay as null,
   * in case the storage fails to remove them.
   */
  readonly #known = new Map<string, OpenPayment | null>();

  /** Finds the payment with these inputs, or creates it. */
  async open(inputs: unknown): Promise<OpenPayment> {
    const key = await this.#load(inputs);
    // No await from here on: a second form with the same inputs would create another payment.
    const found = this.#find(key);
    if (found) return found;
    const now = Date.now();
    const payment: OpenPayment = {
      key,
      idempotencyKey: uuid(),
      startedAt: now,
      sentAt: now,
      unansweredAt: [],
      deniedCount: 0,
      wasRefused: false,
      lastsUntilRead: false,
      keptAt: now,
    };
    this.#known.set(key, payment);
    return payment;
  }

  /** False once the user has read its result: then the same inputs are a new payment. */
  isOpen = (payment: OpenPayment) => this.#known.get(payment.key) === payment;

  /** Stores that a request is unanswered, before it is sent: the app may be killed at any moment. */
  async begin(payment: OpenPayment, lastsUntilRead = false): Promise<number> {
    const sentAt = Date.now();
    payment.sentAt = sentAt;
    payment.unansweredAt.push(sentAt);
    payment.lastsUntilRead = lastsUntilRead;
    await this.keep(payment);
    return sentAt;
  }

  /** Stores its present state, and renews its key's lifetime. */
  async keep(payment: OpenPayment) {
    // A late answer to a closed form must not overwrite the payment that came after.
    if (!this.isOpen(payment)) return;
    payment.keptAt = Date.now();
    await attempt('keep', () => saveItem(payment.key, payment));
  }

  /**
   * Gives a payment other inputs; it keeps its idempotency key. If it was refused, and an earlier payment with the
   * new inputs is unanswered, it becomes that one.
   */
  async correct(payment: OpenPayment, inputs: unknown): Promise<OpenPayment> {
    const key = await this.#load(inputs);
    if (!this.isOpen(payment)) return payment;
    const other = this.#find(key);
    // The app may have been killed before the result of that one was shown; this is a retry.
    if (other?.unansweredAt.length && payment.unansweredAt.length === 0) {
      await this.end(payment);
      return other;
    }
    const earlierKey = payment.key;
    this.#known.set(earlierKey, null);
    this.#known.set(key, payment);
    payment.key = key;
    // Saved before it is removed: the app may be killed in between.
    await this.keep(payment);
    await this.#remove(earlierKey);
    return payment;
  }

  /** Only after a definite answer: from now on the same inputs are a new payment. */
  async end(payment: OpenPayment) {
    if (!this.isOpen(payment)) return;
    this.#known.set(payment.key, null);
    await this.#remove(payment.key);
  }

  /**
   * Ends a payment whose success has just been shown, once the user has read it. If the app is killed before
   * that, the next attempt is still the same payment.
   */
  async endOnceRead(payment: OpenPayment) {
    const isSameSession = watchUserSession();
    await whenResultRead();
    if (isSameSession()) await this.end(payment);
  }

  /** Removes stored payments whose key has expired. */
  async tidy() {
    await attempt('tidy', async () => {
      for (const key of await keyStore.getAllKeys()) {
        if (!key.startsWith(OPEN_PAYMENT_KEY_PREFIX)) continue;
        const payment = await getItem<OpenPayment>(key);
        if (!payment || !isAlive(payment)) await this.#remove(key);
      }
    });
  }

  /** Returns the storage key for the inputs, after reading what is stored there. */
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

  /** Unless the next payment with the same inputs has been stored there meanwhile. */
  async #remove(key: string) {
    if (!this.#find(key)) await attempt('end', () => removeItem(key));
  }
}

export const openPayments = new OpenPayments();
