import { useEffect, useRef, useState } from 'react';
import { useIdentityContext } from '#core/account';
import { useRootBusinessPublicUuid } from '#core/business';
import type { Outcome } from './askBank';
import { blockNavigation, TIMEOUT_MS } from './blockNavigation';
import { type Ask, FormPayments, type Lookup, type Tell } from './FormPayments';

export interface Submission {
  /** For the screen. A second press is ignored even before this is rendered. */
  isSubmitting: boolean;
  /**
   * Runs `send`, unless a submission is in flight. After "done", or an answer with that status, further
   * presses are ignored. The `send` of a toggle returns nothing, so that it can be pressed again.
   */
  submit<Answer>(send: () => Promise<Answer>): Promise<Answer | undefined>;
  /**
   * Submits a payment that the bank executes once, however often it is sent. `inputs` identifies it. As long as
   * its outcome is unknown, the same inputs get the same idempotency key: while this form is open, and for an
   * hour after it was closed. In an open form the key also expires after an hour if the bank keeps refusing it,
   * or its list doesn't have the payment.
   *
   * `ask` sends the request. If the answer gets lost, `ask` is retried once and `lookup` checks the bank's list,
   * before `tell` shows the result. Navigation is blocked until the result has been read and a success has been
   * closed. The payment keeps its key until then, since the system may kill an app in the background. `tell`
   * returns false when the form was closed and the success couldn't be shown.
   */
  pay<Made>(
    inputs: object,
    ask: Ask<Made>,
    tell: Tell<Made>,
    lookup?: Lookup<Made>,
  ): Promise<Outcome | undefined>;
  /** Call it before the same payment is sent again with corrected inputs. */
  correct(inputs: object, corrected: object): Promise<void>;
  /** Call it after a refusal that is final: the same inputs are a new payment from then on. */
  forget(inputs: object): Promise<void>;
  /** Whether this form has sent the payment and doesn't know its outcome. */
  isUnanswered(inputs: object): boolean;
}

/** Locks a form while it is being submitted: a second press does nothing. */
export function useSubmission(): Submission {
  const { account } = useIdentityContext();
  const presentBusiness = useRootBusinessPublicUuid();
  /** Keeps the business while it can't be read because access was denied. Switching it closes the form. */
  const business = useRef(presentBusiness);
  business.current ??= presentBusiness;
  const phase = useRef<'ready' | 'sending' | 'done'>('ready');
  const [isSubmitting, setSubmitting] = useState(false);
  const unblock = useRef(() => {});
  const [payments] = useState(() => new FormPayments());
  const identify = (inputs: object) =>
    JSON.stringify({ person: account?.userInfo.sub, business: business.current, inputs });

  useEffect(
    () => () => {
      unblock.current();
      payments.close();
    },
    [payments],
  );

  async function run<Answer>(send: () => Promise<Answer>, isPayment: boolean) {
    if (phase.current !== 'ready') return undefined;
    phase.current = 'sending';
    setSubmitting(true);
    const end = blockNavigation();
    unblock.current = end;
    const timer = isPayment ? undefined : setTimeout(end, TIMEOUT_MS);
    let isDone = false;
    try {
      const answer = await send();
      isDone = answer === 'done' || (answer as { status?: unknown } | undefined)?.status === 'done';
      return answer;
    } finally {
      phase.current = isDone ? 'done' : 'ready';
      setSubmitting(false);
      clearTimeout(timer);
      // The confirmation of a payment stays until it is closed. A closed form shows none.
      if (!isPayment || !isDone || payments.isClosed) end();
    }
  }

  return {
    isSubmitting,
    submit: (send) => run(send, false),
    pay: (inputs, ...payment) => run(() => payments.pay(identify(inputs), ...payment), true),
    correct: (inputs, corrected) => payments.correct(identify(inputs), identify(corrected)),
    forget: (inputs) => payments.forget(identify(inputs)),
    isUnanswered: (inputs) => payments.isUnanswered(identify(inputs)),
  };
}
