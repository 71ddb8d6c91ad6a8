import { type BankAnswer, lookUp, type Outcome, retryOnce } from './askBank';
import { blockNavigationWhile } from './blockNavigation';
import {
  isLongAgo,
  type OpenPayment,
  type OpenPayments,
  openPayments,
  type Payment,
} from './openPayments';
import { watchUserSession } from './userSession';

/** The bank's list of what such payments create. */
export interface Lookup<Made> {
  /**
   * Returns what this payment has created, or nothing if it isn't in the list; rejects when the list can't be
   * read. `startedAt` lies before the press if an earlier form has begun the payment.
   */
  find(payment: Payment): Promise<Made | null | undefined>;
  /**
   * Whether this was cancelled and nothing replaces it, according to the list that was read last. The bank repeats
   * its answer for as long as it knows the key, but the user wants a new one.
   */
  isCancelled?(made: Made): boolean;
  /**
   * The idempotency key stays valid until the user has read the result, and not only for an hour. If the list
   * still lacks the payment after an hour, a new press is a new payment. For orders that are rarely repeated, such
   * as a card.
   */
  lastsUntilRead?: boolean;
}

export type Ask<Made> = (payment: Payment) => Promise<BankAnswer<Made>>;
export type Tell<Made> = (answer: BankAnswer<Made>, isFormOpen: boolean) => unknown;

interface Attempt<Made> {
  payment: OpenPayment;
  /** From the first press, which knows what the list had before the payment. */
  lookup?: Lookup<Made>;
}

/** Whether the result of a payment that lasts until it is read is still unknown after an hour. */
const isOverdue = ({ lastsUntilRead, unansweredAt, sentAt }: OpenPayment) =>
  lastsUntilRead && unansweredAt.length > 0 && isLongAgo(sentAt);

/**
 * Whether a payment that is refused again needs a new idempotency key. Some banks repeat a refusal for as long as
 * they know the key. Others refuse before they look at it, because an unanswered request has used up a limit:
 * then a new key would pay twice. So a new key is safe only if no request is unanswered, the bank's list lacks the
 * payment, or an hour has passed.
 */
const needsNewKey = ({ lastsUntilRead, unansweredAt }: OpenPayment, isUnlisted: boolean) =>
  isUnlisted || unansweredAt.length === 0 || (!lastsUntilRead && unansweredAt.every(isLongAgo));

/** The payments that one form has sent and whose success it hasn't shown. */
export class FormPayments {
  readonly #attempts = new Map<string, Attempt<unknown>>();
  readonly #payments: OpenPayments;
  #isClosed = false;

  constructor(payments = openPayments) {
    this.#payments = payments;
  }

  get isClosed() {
    return this.#isClosed;
  }

  isUnanswered = (id: string) => !!this.#find(id)?.payment.unansweredAt.length;

  /** Navigation stays blocked until the answer is there, even if the form is closed before. */
  pay<Made>(id: string, ask: Ask<Made>, tell: Tell<Made>, lookup?: Lookup<Made>): Promise<Outcome> {
    return blockNavigationWhile(() => this.#pay(id, ask, tell, lookup));
  }

  async #pay<Made>(
    id: string,
    ask: Ask<Made>,
    tell: Tell<Made>,
    lookup?: Lookup<Made>,
    isSameSession = watchUserSession(),
  ): Promise<Outcome> {
    // The cast is safe: the same inputs always create the same kind of thing.
    const attempt = (this.#find(id) ?? (await this.#open(id, lookup))) as Attempt<Made>;
    const { payment } = attempt;
    /** The next form has shown its result, or has begun another payment in its place. */
    const isSettled = () => this.#isClosed && !this.#payments.isOpen(payment);
    const conclude = async (last: BankAnswer<Made>): Promise<Outcome> => {
      // The user would take a late answer for that of the next payment, and might pay again after a failure.
      if (isSettled()) return 'cancelled';
      // The result covers all requests of the payment, not only the last one.
      const isAccessDenied = payment.unansweredAt.length === payment.deniedCount;
      const answer = last.status === 'unclear' ? { ...last, isAccessDenied } : last;
      // Stored before the result is shown: the app may be killed while the user reads it.
      await this.#payments.keep(payment);
      const isShown = (await tell(answer, !this.#isClosed)) !== false && isSameSession();
      if (answer.status === 'done' && isShown) {
        this.#attempts.delete(id);
        // Not awaited: the caller may show the confirmation only after this has returned.
        void this.#payments.endOnceRead(payment);
      }
      return answer.status;
    };
    const payWithNewKey = async () => {
      await this.forget(id);
      return this.#pay(id, ask, tell, lookup, isSameSession);
    };
    const giveUp = () => conclude({ status: 'unclear', userErrors: [] });
    /** It isn't for a closed form to send another order: the next form may have done so since the list was read. */
    const orderAnew = () => (this.#isClosed ? giveUp() : payWithNewKey());

    // An unanswered request may have moved the money. If the list can't be read, the idempotency key still
    // prevents a second payment.
    const list = payment.unansweredAt.length > 0 ? await readList(attempt) : undefined;
    if (list?.made) return conclude({ status: 'done', made: list.made });
    // The bank's answer to such an old key could be about an earlier order. If the list lacks it, the user wants
    // a new one.
    if (isOverdue(payment)) return list ? orderAnew() : giveUp();

    const sentAt = await this.#payments.begin(payment, lookup?.lastsUntilRead);
    // After a sign-out the request could be sent in the next user's name. Once the next form has paid, with another
    // key perhaps, the bank would execute it as a second payment.
    const send = async (): Promise<BankAnswer<Made>> =>
      isSameSession() && !isSettled() ? ask(payment) : { status: 'cancelled' };
    let answer = await retryOnce(send, { retriesOnReturn: true });
    // This refusal, too, may answer a duplicate that the network has sent.
    if (answer.status === 'refused' && payment.wasRefused && !this.#isClosed) answer = await send();
    if (answer.status === 'done' && list && lookup?.isCancelled?.(answer.made)) return orderAnew();
    if (answer.status === 'unclear' && answer.isAccessDenied) payment.deniedCount += 1;
    // An unacknowledged success counts as unanswered: the app may be killed before the result is shown.
    if (answer.status === 'refused' || answer.status === 'cancelled')
      payment.unansweredAt.splice(payment.unansweredAt.indexOf(sentAt), 1);
    if (answer.status === 'refused') {
      if (payment.wasRefused && !this.#isClosed && needsNewKey(payment, !!list))
        return payWithNewKey();
      payment.wasRefused = true;
      // A refusal says nothing about the unanswered requests.
      if (payment.unansweredAt.length > 0) answer = { ...answer, status: 'unclear' };
    }
    if (isSameSession()) answer = await lookUp(answer, async () => (await readList(attempt))?.made);
    return conclude(answer);
  }

  /** The corrected payment keeps its idempotency key. */
  async correct(id: string, corrected: string) {
    const attempt = this.#attempts.get(id);
    if (!attempt || id === corrected) return;
    this.#attempts.delete(id);
    this.#attempts.set(corrected, attempt);
    attempt.payment = await this.#payments.correct(attempt.payment, corrected);
  }

  /** Gives up a refused payment: the same inputs are a new one from now on. */
  async forget(id: string) {
    const attempt = this.#attempts.get(id);
    this.#attempts.delete(id);
    if (attempt) await this.#payments.end(attempt.payment);
  }

  close() {
    this.#isClosed = true;
    for (const { payment } of this.#attempts.values()) void this.#payments.keep(payment);
  }

  /** Finds no payment whose result was read in another form: the same inputs are a new one here, too. */
  #find(id: string) {
    const attempt = this.#attempts.get(id);
    return attempt && this.#payments.isOpen(attempt.payment) ? attempt : undefined;
  }

  async #open(id: string, lookup?: Lookup<unknown>) {
    const attempt: Attempt<unknown> = { payment: await this.#payments.open(id), lookup };
    this.#attempts.set(id, attempt);
    return attempt;
  }
}

/** Undefined if there is no list, or it can't be read. */
async function readList<Made>({ payment, lookup }: Attempt<Made>) {
  if (!lookup) return undefined;
  try {
    return { made: await lookup.find(payment) };
  } catch {
    return undefined;
  }
}
