import { useEffect, useRef, useState } from 'react';
import { useIdentityContext } from '#core/account';
import { useRootBusinessPublicUuid } from '#core/business';
import type { BankAnswer, Outcome } from './askBank';
import { type OpenPayment, openPayments, type Payment } from './openPayments';
import { beginSending } from './sending';

/** Only an answer that got lost as early as this is asked for again: nobody waits for two minutes. */
const EARLY_MS = 10_000;
/** What moves no money holds up links and switches no longer than this. */
const PATIENCE_MS = 10_000;

export interface Submission {
  /** For what the screen shows. A second press is ignored also before this is drawn. */
  isSubmitting: boolean;
  /**
   * Runs `send`, unless something is still being sent. Once it has answered "done", nothing more is
   * sent until `startAfresh`; switches and whatever else is pressed again answer nothing. What it
   * throws is thrown on.
   */
  submit<Answer>(send: () => Promise<Answer>): Promise<Answer | undefined>;
  /**
   * Submits a payment that the bank carries out once, however often it is sent. `inputs` is all that
   * makes it this payment and no other. While nobody knows whether it was carried out, the same inputs
   * get the same key again: for as long as this form stands, and for an hour after.
   *
   * `ask` only asks the bank; when the answer got lost, it is asked again before `tell` says how it
   * went. Until that has been read, and a success has been closed, nothing takes the page away. `tell`
   * answers false when nobody could hear of the success: then it stays the same payment.
   */
  pay<Made>(
    inputs: object,
    ask: (payment: Payment) => Promise<BankAnswer<Made>>,
    tell: (answer: BankAnswer<Made>) => unknown,
  ): Promise<Outcome | undefined>;
  /** Whether this form has sent a payment and doesn't know what became of it. */
  isUnanswered(inputs: object): boolean;
  /** The form begins again, after a success. */
  startAfresh(): void;
}

/** For every press that changes something at the bank: the second one does nothing. */
export function useSubmission(): Submission {
  const { account } = useIdentityContext();
  const presentBusiness = useRootBusinessPublicUuid();
  /** A switch closes the form; while access is refused for a moment, nothing is known of the business. */
  const business = useRef(presentBusiness);
  business.current ??= presentBusiness;
  const phase = useRef<'ready' | 'sending' | 'done'>('ready');
  const [isSubmitting, setSubmitting] = useState(false);
  /** Ends what keeps this page in its place. */
  const letGo = useRef(() => {});
  /** What this form has sent and nobody knows the outcome of, by its inputs. */
  const [payments] = useState(() => new Map<string, OpenPayment>());
  const identify = (inputs: object) =>
    JSON.stringify({ person: account?.userInfo.sub, business: business.current, inputs });

  const isClosed = useRef(false);

  useEffect(
    () => () => {
      isClosed.current = true;
      letGo.current();
      // A no stays a no for as long as the form stands: the network may have sent the request twice by
      // itself, and this was the answer to the second.
      for (const payment of payments.values())
        void (payment.isUnanswered ? payment.keep() : payment.end());
    },
    [payments],
  );

  async function run<Answer>(send: () => Promise<Answer>, isPayment: boolean) {
    if (phase.current !== 'ready') return undefined;
    phase.current = 'sending';
    setSubmitting(true);
    const { end } = beginSending();
    letGo.current = end;
    const timer = isPayment ? undefined : setTimeout(end, PATIENCE_MS);
    let isDone = false;
    try {
      const answer = await send();
      isDone = answer === 'done';
      return answer;
    } finally {
      phase.current = isDone ? 'done' : 'ready';
      setSubmitting(false);
      clearTimeout(timer);
      // The page that says that money has moved stays until it is closed.
      if (!isPayment || !isDone) end();
    }
  }

  const pay: Submission['pay'] = async (inputs, ask, tell) => {
    const id = identify(inputs);
    const known = payments.get(id);
    await known?.keep();
    const open = known ?? (await openPayments.open(id));
    payments.set(id, open);

    // A mark of its own: the answer matters also when the form has been closed.
    const sending = beginSending();
    const isFirstTry = !open.isUnanswered;
    open.isUnanswered = true;
    try {
      const askedAt = Date.now();
      let answer = await ask(open.payment);
      const isLost = answer.status === 'unclear';
      if (isLost && sending.isAwaited() && Date.now() - askedAt < EARLY_MS) {
        answer = await ask(open.payment);
        // Asked again by itself: whoever gives up now gives up something that may have been done.
        if (answer.status === 'givenUp') answer = { status: 'unclear', userErrors: [] };
      }
      // Behind an attempt without an answer, a no says nothing of that one.
      if (answer.status === 'refused' && (isLost || !isFirstTry))
        answer = { ...answer, status: 'unclear' };
      open.isUnanswered = answer.status === 'unclear' || !isFirstTry;
      const isHeard = (await tell(answer)) !== false && sending.isAwaited();
      if (answer.status === 'done' && isHeard) {
        payments.delete(id);
        await open.end();
      } else if (answer.status === 'done') open.isUnanswered = true;
      else if (isClosed.current && !open.isUnanswered) await open.end();
      return answer.status;
    } finally {
      sending.end();
    }
  };

  return {
    isSubmitting,
    submit: (send) => run(send, false),
    pay: (...payment) => run(() => pay(...payment), true),
    isUnanswered: (inputs) => !!payments.get(identify(inputs))?.isUnanswered,
    startAfresh() {
      if (phase.current !== 'done') return;
      phase.current = 'ready';
      letGo.current();
    },
  };
}
