import { useRef, useState } from 'react';
import { useIdentityContext } from '#core/account';
import { useRootBusinessPublicUuid } from '#core/business';
import { openPayments, type Payment } from './openPayments';
import { beginSending } from './sending';

/**
 * How it went: "done" means that the bank has done it, "refused" that it never will. All else is
 * "unknown": no answer, or one that says neither.
 */
export type Outcome = 'done' | 'refused' | 'unknown';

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
   * makes it this payment and no other. While its outcome is unknown, also because `send` threw, the
   * same inputs get the same key again, for an hour and until the logout.
   */
  pay(inputs: object, send: (payment: Payment) => Promise<Outcome>): Promise<Outcome | undefined>;
  /** The form begins again, after a success. */
  startAfresh(): void;
}

/** For every press that changes something at the bank: the second one does nothing. */
export function useSubmission(): Submission {
  const { account } = useIdentityContext();
  const business = useRootBusinessPublicUuid();
  const phase = useRef<'ready' | 'sending' | 'done'>('ready');
  const [isSubmitting, setSubmitting] = useState(false);

  const submit: Submission['submit'] = async (send) => {
    if (phase.current !== 'ready') return undefined;
    phase.current = 'sending';
    setSubmitting(true);
    const endSending = beginSending();
    let isDone = false;
    try {
      const answer = await send();
      isDone = answer === 'done';
      return answer;
    } finally {
      phase.current = isDone ? 'done' : 'ready';
      setSubmitting(false);
      endSending();
    }
  };

  return {
    isSubmitting,
    submit,
    pay: (inputs, send) =>
      submit(async () => {
        const person = account?.userInfo.sub;
        const { payment, end } = await openPayments.open({ person, business, inputs });
        const outcome = await send(payment);
        if (outcome !== 'unknown') await end();
        return outcome;
      }),
    startAfresh() {
      if (phase.current === 'done') phase.current = 'ready';
    },
  };
}
