import { askTwice, type BankAnswer, lookUp, type Outcome } from './askBank';
import {
  endOnceRead,
  isLongAgo,
  type OpenPayment,
  type OpenPayments,
  openPayments,
  type Payment,
} from './openPayments';
import { holdUpFor, watchSignOut } from './sending';

/** The bank's list of what such payments make. */
export interface Lookup<Made> {
  /**
   * Gives what this payment has made, or nothing when it isn't in the list; throws when the list can't
   * be read. An earlier form may have begun the payment: then `startedAt` lies before the press.
   */
  find(payment: Payment): Promise<Made | null | undefined>;
  /** The key has no hour: it lasts until the list has been read. For what people want only rarely. */
  lastsUntilRead?: boolean;
}

export type Ask<Made> = (payment: Payment) => Promise<BankAnswer<Made>>;
export type Tell<Made> = (answer: BankAnswer<Made>, isFormOpen: boolean) => unknown;

interface Attempt<Made> {
  open: OpenPayment;
  /** Of the first press: what the list had before is known to that one alone. */
  lookup?: Lookup<Made>;
  tell: Tell<Made>;
}

/** What one form has sent and heard no yes about. */
export class FormPayments {
  readonly #attempts = new Map<string, Attempt<unknown>>();
  readonly #openPayments: OpenPayments;
  #isClosed = false;

  constructor(known = openPayments) {
    this.#openPayments = known;
  }

  isUnanswered = (id: string) => !!this.#attempts.get(id)?.open.unansweredAt;

  /** The answer matters also when the form has been closed. */
  pay<Made>(id: string, ask: Ask<Made>, tell: Tell<Made>, lookup?: Lookup<Made>): Promise<Outcome> {
    return holdUpFor(() => this.#pay(id, ask, tell, lookup));
  }

  async #pay<Made>(
    id: string,
    ask: Ask<Made>,
    tell: Tell<Made>,
    lookup?: Lookup<Made>,
    isStillHere = watchSignOut(),
  ): Promise<Outcome> {
    // The same inputs make the same kind of thing.
    const known = this.#attempts.get(id) as Attempt<Made> | undefined;
    const attempt = known ?? (await this.#begin(id, tell, lookup));
    attempt.tell = tell;
    const { open } = attempt;
    const conclude = async (answer: BankAnswer<Made>) => {
      await this.#conclude(id, attempt, answer, isStillHere);
      return answer.status;
    };
    const payAnew = async () => {
      await open.end();
      this.#attempts.delete(id);
      return this.#pay(id, ask, tell, lookup, isStillHere);
    };

    /** An earlier attempt has had no answer since then, and may have moved the money. */
    const silentSince = open.unansweredAt;
    // Its form may be closed at any moment from here on.
    open.unansweredAt = Date.now();
    await known?.open.keep();
    // Where the list can't be read, the key still keeps it one payment.
    const list = silentSince ? await readList(attempt) : undefined;
    if (list?.made) return conclude({ status: 'done', made: list.made });
    // What the bank says to so old a key may be about something long over. When it isn't in the list, whoever
    // wants it now wants another one.
    if (open.isOverdue) return list ? payAnew() : conclude({ status: 'unclear', userErrors: [] });

    // Sent after a sign-out, it might go out in somebody else's name.
    const send = async (): Promise<BankAnswer<Made>> =>
      isStillHere() ? ask(open.payment) : { status: 'givenUp' };
    let answer = await askTwice(send);
    // This no, too, may have been the answer to what the network had sent again by itself.
    if (answer.status === 'refused' && open.wasRefused && !this.#isClosed) answer = await send();
    if (answer.status === 'refused') {
      // Some banks repeat their no for as long as they know the key: then it takes another key. Others say no
      // before they look at it, as the attempt without an answer has used up the limit: then another key would
      // pay twice. Which it is only the list tells, or time.
      const isNothingBehind =
        !silentSince || !!list || (!open.lastsUntilRead && isLongAgo(silentSince));
      if (open.wasRefused && isNothingBehind && !this.#isClosed) return payAnew();
      open.wasRefused = true;
    }
    // A yes that nobody has heard of yet is no answer either.
    const isOpen = answer.status === 'unclear' || answer.status === 'done';
    open.unansweredAt = isOpen ? Date.now() : silentSince;
    // A no says nothing of the attempt that has had no answer.
    if (answer.status === 'refused' && silentSince) answer = { ...answer, status: 'unclear' };
    if (isStillHere()) answer = await lookUp(answer, async () => (await readList(attempt))?.made);
    return conclude(answer);
  }

  /** It stays the same payment, whatever has been corrected. */
  async correct(id: string, corrected: string) {
    const attempt = this.#attempts.get(id);
    if (!attempt || id === corrected) return;
    this.#attempts.delete(id);
    this.#attempts.set(corrected, attempt);
    await attempt.open.correct(corrected);
  }

  /** For what was refused, and is given up for something else: the same inputs are that from now on. */
  async forget(id: string) {
    const attempt = this.#attempts.get(id);
    this.#attempts.delete(id);
    await attempt?.open.end();
  }

  close() {
    this.#isClosed = true;
    for (const { open } of this.#attempts.values()) void open.keep();
  }

  async #begin<Made>(id: string, tell: Tell<Made>, lookup?: Lookup<Made>) {
    const open = await this.#openPayments.open(id, lookup?.lastsUntilRead);
    const attempt: Attempt<Made> = { open, lookup, tell };
    this.#attempts.set(id, attempt as Attempt<unknown>);
    return attempt;
  }

  async #conclude<Made>(
    id: string,
    { open, tell }: Attempt<Made>,
    answer: BankAnswer<Made>,
    isStillHere: () => boolean,
  ) {
    // Before anybody hears of it: the phone may end the app while they read.
    await open.keep();
    const isHeard = (await tell(answer, !this.#isClosed)) !== false && isStillHere();
    if (answer.status !== 'done' || !isHeard) return;
    this.#attempts.delete(id);
    // Not awaited: the confirmation may only come with the outcome.
    void endOnceRead(open);
  }
}

/** What the bank's list says of the payment; nothing when there is none, or it can't be read. */
async function readList<Made>({ open, lookup }: Attempt<Made>) {
  if (!lookup) return undefined;
  try {
    const made = await lookup.find(open.payment);
    // Somebody has looked: from now on it lasts no longer than others.
    open.lastsUntilRead = false;
    return { made };
  } catch {
    return undefined;
  }
}
