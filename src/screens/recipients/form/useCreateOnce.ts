import { uuid } from '@ledgora/platform';
import { useRef } from 'react';
import { askTwice, type BankAnswer } from '#core/submission';

interface Requests<Details, Made> {
  create(details: Details, clientMutationId: string): Promise<BankAnswer<Made>>;
  update(made: Made, details: Details): Promise<BankAnswer<Made>>;
  /** Whether it has gone. */
  remove(made: Made): Promise<boolean>;
}

interface Attempt<Details, Made> {
  clientMutationId: string;
  /** What the bank holds if any attempt has arrived; undefined when different ones were sent. */
  details?: string;
  /** Sent, and nobody knows whether it has arrived. */
  unanswered?: Details;
  made?: Made;
}

/**
 * Makes one thing at the bank, however often its form is sent. While nobody knows whether an attempt
 * has arrived, the next one has the same id, and the bank answers with what it made of the first.
 * Whatever was corrected in between is then updated.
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
        const answer = await askTwice(() => create(details, attempt.clientMutationId));
        if (answer.status === 'unclear') attempt.unanswered = details;
        // Behind an earlier attempt without an answer, a refusal says nothing of that one.
        else if (answer.status === 'refused' && !attempt.unanswered) forget();
        if (answer.status !== 'done') return answer;
        attempt.made = answer.made;
      }
      const { made } = attempt;
      if (attempt.details === text) return { status: 'done', made };

      const answer = await askTwice(() => update(made, details));
      if (answer.status === 'done') {
        attempt.made = answer.made;
        attempt.details = text;
      }
      return answer;
    },
    made: () => latest.current?.made,
    /** Whether nothing of it is left at the bank. */
    async takeBack(): Promise<boolean> {
      const attempt = latest.current;
      const { unanswered } = attempt ?? {};
      if (attempt && unanswered && !attempt.made) {
        // The same id gives what the bank has made of it.
        const answer = await askTwice(() => create(unanswered, attempt.clientMutationId));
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
