import { askTwice, type BankAnswer, lookUp, type Outcome } from './askBank';
import { holdUpFor } from './holdUp';
import {
  isLongAgo,
  type OpenPayment,
  type OpenPayments,
  openPayments,
  type Payment,
} from './openPayments';
import { watchPresence } from './presence';

/** The bank's list of what such payments make. */
export interface Lookup<Made> {
  /**
   * Gives what this payment has made, or nothing when it isn't in the list; throws when the list can't
   * be read. An earlier form may have begun the payment: then `startedAt` lies before the press.
   */
  find(payment: Payment): Promise<Made | null | undefined>;
  /**
   * The key has no hour: it lasts until people have read of it, or the list lacks it even an hour later. For what
   * they want rarely.
   */
  lastsUntilRead?: boolean;
}

export type Ask<Made> = (payment: Payment) => Promise<BankAnswer<Made>>;
export type Tell<Made> = (answer: BankAnswer<Made>, isFormOpen: boolean) => unknown;

interface Attempt<Made> {
  payment: OpenPayment;
  /** Of the first press: what the list had before is known to that one alone. */
  lookup?: Lookup<Made>;
}

/** Nobody has read what became of it, and it was sent last more than an hour ago. */
const isOverdue = ({ lastsUntilRead, silences, sentAt }: OpenPayment) =>
  lastsUntilRead && silences.length > 0 && isLongAgo(sentAt);

/**
 * Whether a no that the bank repeats is about this key alone: then the payment takes another one. Some banks
 * repeat theirs for as long as they know a key. Others say no before they look at it, as a request without an
 * answer has used up the limit: then another key would pay twice. Which it is only the list tells, or time.
 */
const needsNewKey = ({ lastsUntilRead, silences }: OpenPayment, isUnlisted: boolean) =>
  isUnlisted || silences.length === 0 || (!lastsUntilRead && silences.every(isLongAgo));

/** What one form has sent and heard no yes about. */
export class FormPayments {
  readonly #attempts = new Map<string, Attempt<unknown>>();
  readonly #payments: OpenPayments;
  #isClosed = false;

  constructor(payments = openPayments) {
    this.#payments = payments;
  }

  isUnanswered = (id: string) => !!this.#find(id)?.payment.silences.length;

  /** The answer matters also when the form has been closed. */
  pay<Made>(id: string, ask: Ask<Made>, tell: Tell<Made>, lookup?: Lookup<Made>): Promise<Outcome> {
    return holdUpFor(() => this.#pay(id, ask, tell, lookup));
  }

  async #pay<Made>(
    id: string,
    ask: Ask<Made>,
    tell: Tell<Made>,
    lookup?: Lookup<Made>,
    isStillHere = watchPresence(),
  ): Promise<Outcome> {
    // The same inputs make the same kind of thing.
    const attempt = (this.#find(id) ?? (await this.#open(id, lookup))) as Attempt<Made>;
    const { payment } = attempt;
    const conclude = async (last: BankAnswer<Made>) => {
      // People hear of all that they have sent, and not of the last request alone.
      const isTurnedAway = payment.silences.length === payment.turnedAway;
      const answer = last.status === 'unclear' ? { ...last, isTurnedAway } : last;
      // Before anybody hears of it: the phone may end the app while they read.
      await this.#payments.keep(payment);
      const isHeard = (await tell(answer, !this.#isClosed)) !== false && isStillHere();
      if (answer.status === 'done' && isHeard) {
        this.#attempts.delete(id);
        // Not awaited: the confirmation may only come with the outcome.
        void this.#payments.endOnceRead(payment);
      }
      return answer.status;
    };
    const payAnew = async () => {
      await this.forget(id);
      return this.#pay(id, ask, tell, lookup, isStillHere);
    };

    // Earlier requests without an answer may have moved the money. Where the list can't be read, the key still
    // keeps it one payment.
    const list = payment.silences.length > 0 ? await readList(attempt) : undefined;
    if (list?.made) return conclude({ status: 'done', made: list.made });
    // What the bank says to so old a key may be about something long over. When it isn't in the list, whoever
    // wants it now wants another one.
    if (isOverdue(payment))
      return list ? payAnew() : conclude({ status: 'unclear', userErrors: [] });

    const sentAt = await this.#payments.begin(payment, lookup?.lastsUntilRead);
    // Sent after a sign-out, it might go out in somebody else's name.
    const send = async (): Promise<BankAnswer<Made>> =>
      isStillHere() ? ask(payment) : { status: 'givenUp' };
    let answer = await askTwice(send);
    // This no, too, may have been the answer to what the network had sent again by itself.
    if (answer.status === 'refused' && payment.wasRefused && !this.#isClosed) answer = await send();
    if (answer.status === 'unclear' && answer.isTurnedAway) payment.turnedAway += 1;
    // A yes that nobody has heard of yet is no answer either.
    if (answer.status === 'refused' || answer.status === 'givenUp')
      payment.silences.splice(payment.silences.indexOf(sentAt), 1);
    if (answer.status === 'refused') {
      if (payment.wasRefused && !this.#isClosed && needsNewKey(payment, !!list)) return payAnew();
      payment.wasRefused = true;
      // A no says nothing of the requests that have had no answer.
      if (payment.silences.length > 0) answer = { ...answer, status: 'unclear' };
    }
    if (isStillHere()) answer = await lookUp(answer, async () => (await readList(attempt))?.made);
    return conclude(answer);
  }

  /** It stays the same payment, whatever has been corrected. */
  async correct(id: string, corrected: string) {
    const attempt = this.#attempts.get(id);
    if (!attempt || id === corrected) return;
    this.#attempts.delete(id);
    this.#attempts.set(corrected, attempt);
    attempt.payment = await this.#payments.correct(attempt.payment, corrected);
  }

  /** For what was refused, and is given up for something else: the same inputs are that from now on. */
  async forget(id: string) {
    const attempt = this.#attempts.get(id);
    this.#attempts.delete(id);
    if (attempt) await this.#payments.end(attempt.payment);
  }

  close() {
    this.#isClosed = true;
    for (const { payment } of this.#attempts.values()) void this.#payments.keep(payment);
  }

  /** Once people have read of it in another form, the same inputs are another payment here, too. */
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

/** What the bank's list says of the payment; nothing when there is none, or it can't be read. */
async function readList<Made>({ payment, lookup }: Attempt<Made>) {
  if (!lookup) return undefined;
  try {
    return { made: await lookup.find(payment) };
  } catch {
    return undefined;
  }
}
