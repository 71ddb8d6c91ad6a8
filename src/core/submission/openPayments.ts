import { Observability } from '@ledgora/observability';
import { keyStore, sha256, uuid } from '@ledgora/platform';
import { getItem, OPEN_PAYMENT_KEY_PREFIX, removeItem, saveItem } from '#core/storage';
import { resultIsRead, watchSignOut } from './sending';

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

/** What is stored tells nobody anything: a random key, three times and what the bank said. */
interface StoredPayment extends Payment {
  /** From then on the same inputs are another payment. Null until somebody has looked what became of it. */
  endsAt: number | null;
  unansweredAt: number | null;
  wasRefused: boolean;
}

const isAlive = ({ endsAt }: StoredPayment) => endsAt === null || Date.now() < endsAt;

/** Each payment is stored under a digest of its inputs. */
const keyOf = async (inputs: unknown) =>
  OPEN_PAYMENT_KEY_PREFIX + (await sha256(JSON.stringify(inputs)));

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

/** The phone's storage, and what would be in it if it weren't full or broken. */
class PaymentStorage {
  /** Those that are over stay, as null: where the storage keeps them, the next ones would pass for them. */
  readonly #written = new Map<string, StoredPayment | null>();

  /** What was written last since the app started. */
  latest = (key: string) => this.#written.get(key);

  async find(key: string): Promise<StoredPayment | undefined> {
    const latest = this.latest(key);
    const stored =
      latest === undefined ? await attempt('open', () => getItem<StoredPayment>(key)) : latest;
    return stored && isAlive(stored) ? stored : undefined;
  }

  async write(key: string, payment: StoredPayment) {
    this.#written.set(key, payment);
    await attempt('keep', () => saveItem(key, payment));
  }

  async remove(key: string) {
    this.#written.set(key, null);
    await attempt('end', () => removeItem(key));
  }
}

/** A payment as one form knows it, until people have read what became of it. */
export class OpenPayment {
  payment: Payment = { idempotencyKey: uuid(), startedAt: Date.now() };
  /** When an attempt last stayed without an answer: it may have moved the money. Null if none did. */
  unansweredAt: number | null = null;
  /**
   * The bank has said no to an earlier press. The network may have sent its request twice by itself, and this
   * was the answer to the second: what the bank says to the same key now tells.
   */
  wasRefused = false;
  /** It has no hour, but lasts until somebody has looked what became of it. */
  lastsUntilRead: boolean;
  /** An earlier form began it more than an hour ago, and nobody has looked since. */
  readonly isOverdue: boolean;

  readonly #storage: PaymentStorage;
  #key: string;
  /** As this form has written it last. */
  #own?: StoredPayment;

  constructor(
    storage: PaymentStorage,
    key: string,
    known: StoredPayment | undefined,
    lastsUntilRead: boolean,
  ) {
    this.#storage = storage;
    this.#key = key;
    if (known) this.#goOnWith(known);
    this.lastsUntilRead = lastsUntilRead;
    this.isOverdue =
      lastsUntilRead && this.unansweredAt !== null && isLongAgo(this.payment.startedAt);
  }

  /** Stores that it has no answer yet: it is about to be sent, and the app may end at any moment. */
  begin() {
    return this.#write(Date.now());
  }

  /** Stores what is known of it by now, and lets its hour begin anew. */
  async keep() {
    if (this.#isOver()) return;
    const latest = this.#storage.latest(this.#key);
    // Another form may have sent it since, and wait for its answer.
    const others = latest === this.#own ? null : latest?.unansweredAt;
    await this.#write(Math.max(this.unansweredAt ?? 0, others ?? 0) || null);
  }

  /**
   * It stays the same payment, but has other inputs from now on. Only where it was refused, and somebody still
   * has to hear of an earlier one with those inputs, it is that one.
   */
  async correct(inputs: unknown) {
    if (this.#isOver()) return;
    await this.end();
    this.#key = await keyOf(inputs);
    const other = await this.#storage.find(this.#key);
    // The app may have ended before anybody heard of that one, and now it is tried again.
    if (other?.unansweredAt && !this.unansweredAt) this.#goOnWith(other);
    await this.#write(this.unansweredAt);
  }

  /** Has to follow a definite answer: the same inputs are another payment from now on. */
  async end() {
    if (!this.#isOver()) await this.#storage.remove(this.#key);
  }

  /** A late answer to an earlier form doesn't concern the payment that came after. */
  #isOver() {
    return this.#storage.latest(this.#key)?.idempotencyKey !== this.payment.idempotencyKey;
  }

  #goOnWith({ idempotencyKey, startedAt, unansweredAt, wasRefused }: StoredPayment) {
    this.payment = { idempotencyKey, startedAt };
    this.unansweredAt = unansweredAt;
    this.wasRefused = wasRefused;
  }

  async #write(unansweredAt: number | null) {
    const hasHour = !this.lastsUntilRead || unansweredAt === null;
    const endsAt = hasHour ? Date.now() + LIFETIME_MS : null;
    this.#own = { ...this.payment, endsAt, unansweredAt, wasRefused: this.wasRefused };
    await this.#storage.write(this.#key, this.#own);
  }
}

/**
 * Keeps each payment from before it is sent until people have read what became of it, so that it is found
 * again also after a logout, or when the app ends before that.
 */
export class OpenPayments {
  readonly #storage = new PaymentStorage();

  /** Finds the payment with these inputs, or begins it. */
  async open(inputs: unknown, lastsUntilRead = false): Promise<OpenPayment> {
    const key = await keyOf(inputs);
    const known = await this.#storage.find(key);
    const payment = new OpenPayment(this.#storage, key, known, lastsUntilRead);
    await payment.begin();
    return payment;
  }

  /** Forgets those that are too old to matter. */
  async tidy() {
    await attempt('tidy', async () => {
      for (const key of await keyStore.getAllKeys()) {
        if (!key.startsWith(OPEN_PAYMENT_KEY_PREFIX)) continue;
        const payment = await getItem<StoredPayment>(key);
        if (!payment || !isAlive(payment)) await removeItem(key);
      }
    });
  }
}

export const openPayments = new OpenPayments();

/**
 * Ends a payment that has just been told as made. The phone may end the app when nobody has looked yet: then
 * the next try is still the same payment.
 */
export async function endOnceRead(payment: OpenPayment) {
  const isStillHere = watchSignOut();
  await resultIsRead();
  if (isStillHere()) await payment.end();
}
