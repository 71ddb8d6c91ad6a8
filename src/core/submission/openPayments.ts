import { Observability } from '@ledgora/observability';
import { keyStore, sha256, uuid } from '@ledgora/platform';
import { getItem, OPEN_PAYMENT_KEY_PREFIX, removeItem, saveItem } from '#core/storage';
import { resultIsRead, watchSignOut } from './sending';

/** So long after the form was closed, the same inputs are meant as a new payment. */
const LIFETIME_MS = 60 * 60 * 1000;

export interface Payment {
  /** The bank carries out all requests with one key only once. */
  idempotencyKey: string;
  /** When it was tried first, in milliseconds. */
  startedAt: number;
}
interface StoredPayment extends Payment {
  /** From then on the same inputs are another payment. Null until somebody has looked what became of it. */
  endsAt: number | null;
  unansweredAt: number | null;
  wasRefused: boolean;
}

/** A payment of which nobody knows yet whether the bank has carried it out. */
export interface OpenPayment {
  payment: Payment;
  /** When an attempt last stayed without an answer: it may have moved the money. Null if none did. */
  unansweredAt: number | null;
  /**
   * The bank has said no to an earlier press. The network may have sent its request twice by itself, and this
   * was the answer to the second: what the bank says to the same key now tells.
   */
  wasRefused: boolean;
  /** False while it has to last until somebody has looked what became of it. */
  hasHour: boolean;
  /** An earlier form began it more than an hour ago, and nobody has looked since. */
  isOverdue: boolean;
  /** Stores what is known of it by now, and lets its hour begin anew. */
  keep(): Promise<void>;
  /**
   * It stays the same payment, but has other inputs from now on. Only where it was refused, and somebody still
   * has to hear of an earlier one with those inputs, it is that one.
   */
  correct(inputs: unknown): Promise<void>;
  /** Has to follow a definite answer: the same inputs are another payment from now on. */
  end(): Promise<void>;
}

/** Whether something so long ago has nothing to do with what people want now. */
export const isLongAgo = (time: number) => Date.now() - time >= LIFETIME_MS;

const keyOf = async (inputs: unknown) =>
  OPEN_PAYMENT_KEY_PREFIX + (await sha256(JSON.stringify(inputs)));

const isAlive = ({ endsAt }: StoredPayment) => endsAt === null || Date.now() < endsAt;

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
 * again also after a logout, or when the app ends before that. What is stored tells nobody anything: a
 * digest, a random key, three times and what the bank said.
 */
export class OpenPayments {
  /** For a phone whose storage is full or broken. Those that are over stay, as null. */
  readonly #inMemory = new Map<string, StoredPayment | null>();

  /** Finds the payment with these inputs, or begins it. */
  async open(inputs: unknown, hasHour = true): Promise<OpenPayment> {
    let key = await keyOf(inputs);
    const known = await this.#find(key);
    const payment = {
      idempotencyKey: known?.idempotencyKey ?? uuid(),
      startedAt: known?.startedAt ?? Date.now(),
    };
    const unansweredAt = known?.unansweredAt ?? null;
    /** As this form has written it last. */
    let own: StoredPayment | undefined;
    const write = async (silence: number | null) => {
      const endsAt = open.hasHour || silence === null ? Date.now() + LIFETIME_MS : null;
      own = { ...payment, endsAt, unansweredAt: silence, wasRefused: open.wasRefused };
      this.#inMemory.set(key, own);
      await attempt('keep', () => saveItem(key, own));
    };
    /** A late answer to an earlier form doesn't concern the payment that came after. */
    const isOver = () => this.#inMemory.get(key)?.idempotencyKey !== payment.idempotencyKey;
    const open: OpenPayment = {
      payment,
      unansweredAt,
      wasRefused: !!known?.wasRefused,
      hasHour,
      isOverdue: unansweredAt !== null && !hasHour && isLongAgo(payment.startedAt),
      keep: async () => {
        if (isOver()) return;
        const latest = this.#inMemory.get(key);
        // Another form may have sent it since, and wait for its answer.
        const others = latest === own ? null : latest?.unansweredAt;
        await write(Math.max(open.unansweredAt ?? 0, others ?? 0) || null);
      },
      correct: async (corrected) => {
        if (isOver()) return;
        await open.end();
        key = await keyOf(corrected);
        const other = await this.#find(key);
        // The app may have ended before anybody heard of that one, and now it is tried again.
        if (other?.unansweredAt && !open.unansweredAt) {
          const { idempotencyKey, startedAt, unansweredAt, wasRefused } = other;
          Object.assign(payment, { idempotencyKey, startedAt });
          Object.assign(open, { unansweredAt, wasRefused });
        }
        await write(open.unansweredAt);
      },
      end: async () => {
        if (isOver()) return;
        // Not deleted: where the storage keeps it, the next payment would pass for this one.
        this.#inMemory.set(key, null);
        await attempt('end', () => removeItem(key));
      },
    };
    // It is about to be sent, and the app may end at any moment.
    await write(Date.now());
    return open;
  }

  async #find(key: string): Promise<StoredPayment | undefined> {
    const remembered = this.#inMemory.get(key);
    const stored =
      remembered === undefined
        ? await attempt('open', () => getItem<StoredPayment>(key))
        : remembered;
    return stored && isAlive(stored) ? stored : undefined;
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
