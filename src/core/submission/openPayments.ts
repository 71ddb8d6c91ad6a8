import { Observability } from '@ledgora/observability';
import { keyStore, sha256, uuid } from '@ledgora/platform';
import { getItem, removeItem, saveItem } from '#core/storage';

const KEY_PREFIX = 'OPEN_PAYMENT_';
/** After this long the same inputs are meant as a new payment. */
const LIFETIME_MS = 60 * 60 * 1000;

export interface Payment {
  /** The bank carries out all requests with one key only once. */
  idempotencyKey: string;
  /** When it was tried first, in milliseconds. */
  startedAt: number;
}
interface OpenPayment extends Payment {
  lastTriedAt: number;
}

const isAlive = (payment: OpenPayment) => Date.now() - payment.lastTriedAt < LIFETIME_MS;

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
 * The payments of which nobody knows yet whether the bank has carried them out. Each is kept from
 * before it is sent, so that it is found again also when the app ends before the answer.
 */
export class OpenPayments {
  /** For a phone whose storage is full or broken. Those that are over stay, as null. */
  readonly #inMemory = new Map<string, OpenPayment | null>();

  /** Finds the payment with these inputs, or begins it. `end` has to follow a definite answer. */
  async open(inputs: unknown): Promise<{ payment: Payment; end: () => Promise<void> }> {
    const key = KEY_PREFIX + (await sha256(JSON.stringify(inputs)));
    const remembered = this.#inMemory.get(key);
    const known =
      remembered === undefined
        ? await attempt('open', () => getItem<OpenPayment>(key))
        : remembered;
    const now = Date.now();
    const { idempotencyKey, startedAt } =
      known && isAlive(known) ? known : { idempotencyKey: uuid(), startedAt: now };

    const payment = { idempotencyKey, startedAt, lastTriedAt: now };
    this.#inMemory.set(key, payment);
    await attempt('open', () => saveItem(key, payment));
    return {
      payment: { idempotencyKey, startedAt },
      end: async () => {
        // Not deleted: where the storage keeps it, the next payment would pass for this one.
        this.#inMemory.set(key, null);
        await attempt('end', () => removeItem(key));
      },
    };
  }

  /** Forgets those that are too old to matter. */
  async tidy() {
    await attempt('tidy', async () => {
      for (const key of await this.#storedKeys()) {
        const payment = await getItem<OpenPayment>(key);
        if (!payment || !isAlive(payment)) await removeItem(key);
      }
    });
  }

  async forgetAll() {
    this.#inMemory.clear();
    await keyStore.multiRemove(await this.#storedKeys());
  }

  async #storedKeys() {
    return (await keyStore.getAllKeys()).filter((key) => key.startsWith(KEY_PREFIX));
  }
}

export const openPayments = new OpenPayments();
