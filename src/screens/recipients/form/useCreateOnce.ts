import { uuid } from '@ledgora/platform';
import { useRef } from 'react';
import { type BankAnswer, retryOnce } from '#core/submission';

interface Requests<Details, Made> {
  create(details: Details, clientMutationId: string): Promise<BankAnswer<Made>>;
  update(made: Made, details: Details): Promise<BankAnswer<Made>>;
  /** Returns whether it was deleted. */
  remove(made: Made): Promise<boolean>;
}

interface Attempt<Details, Made> {
  clientMutationId: string;
  /** What the bank has if any attempt has succeeded; undefined if different details were sent. */
  details?: string;
  /** The details of an unanswered attempt. */
  unanswered?: Details;
  made?: Made;
}

/**
 * Creates one thing at the bank, however often its form is submitted. After an unclear attempt the next one has
 * the same idempotency key (`clientMutationId`), and the bank returns what it has created. Later corrections are
 * then sent as an update.
 */
export function useCreateOnce<Details extends object, Made extends object>({
  create,
  update,
  remove,
}: Requests<Details, Made>) {
  const latest = useRef<Attempt<Details, Made>>(undefined);
  const forget = () => {
    latest.current = undefined;
  };

  return {
    async save(details: Details): Promise<BankAnswer<Made>> {
      const text = JSON.stringify(details);
      latest.current ??= { clientMutationId: uuid(), details: text };
      const attempt = latest.current;
      if (attempt.details !== text) attempt.details = undefined;

      if (!attempt.made) {
        const answer = await retryOnce(() => create(details, attempt.clientMutationId));
        if (answer.status === 'unclear') attempt.unanswered = details;
        // A refusal says nothing about an earlier attempt that is unanswered.
        else if (answer.status === 'refused' && !attempt.unanswered) forget();
        if (answer.status !== 'done') return answer;
        attempt.made = answer.made;
      }
      const { made } = attempt;
      if (attempt.details === text) return { status: 'done', made };

      const answer = await retryOnce(() => update(made, details));
      if (answer.status === 'done') {
        attempt.made = answer.made;
        attempt.details = text;
      }
      return answer;
    },
    made: () => latest.current?.made,
    /** Deletes what was created. Returns whether the bank has nothing left of it. */
    async takeBack(): Promise<boolean> {
      const attempt = latest.current;
      const { unanswered } = attempt ?? {};
      if (attempt && unanswered && !attempt.made) {
        // With the same key the bank returns what it has created.
        const answer = await retryOnce(() => create(unanswered, attempt.clientMutationId));
        if (answer.status === 'done') attempt.made = answer.made;
        else if (answer.status !== 'refused') return false;
      }
      if (attempt?.made && !(await remove(attempt.made))) return false;
      forget();
      return true;
    },
    /** For what was deleted together with something else: nothing is left to undo. */
    forget,
  };
}
