import { useEffect, useRef, useState } from 'react';
import { useIdentityContext } from '#core/account';
import { useRootBusinessPublicUuid } from '#core/business';
import type { Outcome } from './askBank';
import { type Ask, FormPayments, type Lookup, type Tell } from './FormPayments';
import { holdUp, PATIENCE_MS } from './holdUp';

export interface Submission {
  /** For what the screen shows. A second press is ignored also before this is drawn. */
  isSubmitting: boolean;
  /**
   * Runs `send`, unless something is still being sent. Once it has answered "done", or the bank's answer
   * of that status, nothing more is sent until `startAfresh`; switches and whatever else is pressed again
   * answer nothing. What it throws is thrown on.
   */
  submit<Answer>(send: () => Promise<Answer>): Promise<Answer | undefined>;
  /**
   * Submits a payment that the bank carries out once, however often it is sent. `inputs` is all that
   * makes it this payment and no other. While nobody knows whether it was carried out, the same inputs
   * get the same key again: for as long as this form stands, and for an hour after. Only where the bank
   * goes on saying no, or its list lacks the payment, does an hour end that in the same form, too.
   *
   * `ask` only asks the bank. When the answer got lost, it is asked again, and then `lookup` is, before
   * `tell` says how it went. Until that has been read, and a success has been closed, nothing takes the
   * page away. It stays the same payment until then, since phones end apps that were put away. `tell`
   * answers false when nobody could hear of the success, as its form has gone.
   */
  pay<Made>(
    inputs: object,
    ask: Ask<Made>,
    tell: Tell<Made>,
    lookup?: Lookup<Made>,
  ): Promise<Outcome | undefined>;
  /** Before a payment is sent again with other inputs, and is still the same one. */
  correct(inputs: object, corrected: object): Promise<void>;
  /** After a refusal: whoever sends the same inputs now means something else. */
  forget(inputs: object): Promise<void>;
  /** Whether this form has sent a payment and doesn't know what became of it. */
  isUnanswered(inputs: object): boolean;
  /** After a success: the form begins again. */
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
  const [payments] = useState(() => new FormPayments());
  const identify = (inputs: object) =>
    JSON.stringify({ person: account?.userInfo.sub, business: business.current, inputs });

  useEffect(
    () => () => {
      letGo.current();
      payments.close();
    },
    [payments],
  );

  async function run<Answer>(send: () => Promise<Answer>, isPayment: boolean) {
    if (phase.current !== 'ready') return undefined;
    phase.current = 'sending';
    setSubmitting(true);
    const end = holdUp();
    letGo.current = end;
    const timer = isPayment ? undefined : setTimeout(end, PATIENCE_MS);
    let isDone = false;
    try {
      const answer = await send();
      isDone = answer === 'done' || (answer as { status?: unknown } | undefined)?.status === 'done';
      return answer;
    } finally {
      phase.current = isDone ? 'done' : 'ready';
      setSubmitting(false);
      clearTimeout(timer);
      // The page that says that money has moved stays until it is closed.
      if (!isPayment || !isDone) end();
    }
  }

  return {
    isSubmitting,
    submit: (send) => run(send, false),
    pay: (inputs, ...payment) => run(() => payments.pay(identify(inputs), ...payment), true),
    correct: (inputs, corrected) => payments.correct(identify(inputs), identify(corrected)),
    forget: (inputs) => payments.forget(identify(inputs)),
    isUnanswered: (inputs) => payments.isUnanswered(identify(inputs)),
    startAfresh() {
      if (phase.current !== 'done') return;
      phase.current = 'ready';
      letGo.current();
    },
  };
}
