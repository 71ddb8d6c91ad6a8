import { uuid } from '@ledgora/platform';
import { useRef } from 'react';
import { isUserAuthCancelled } from '#core/errors';
import type { UserError } from './useRecipientFormState';

export interface BankAnswer<Made> {
  made?: Made | null;
  userErrors?: readonly UserError[];
}

interface Requests<Details, Made> {
  create(details: Details, clientMutationId: string): Promise<BankAnswer<Made>>;
  update(made: Made, details: Details): Promise<BankAnswer<Made>>;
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
}: Requests<Details, Made>) {
  const latest = useRef<Attempt<Details, Made>>(undefined);

  return {
    async save(details: Details): Promise<BankAnswer<Made>> {
      const text = JSON.stringify(details);
      latest.current ??= { clientMutationId: uuid(), details: text };
      const attempt = latest.current;
      if (attempt.details !== text) attempt.details = undefined;

      if (!attempt.made) {
        const answer = await create(details, attempt.clientMutationId).catch((error) => {
          if (!isUserAuthCancelled(error)) attempt.unanswered = details;
          throw error;
        });
        const isRefused = !!answer.userErrors?.length;
        // Behind an earlier attempt without an answer, this refusal says nothing of that one.
        if (isRefused && !attempt.unanswered) latest.current = undefined;
        else if (!isRefused && !answer.made) attempt.unanswered = details;
        if (isRefused || !answer.made) return answer;
        attempt.made = answer.made;
      }
      if (attempt.details === text) return { made: attempt.made };

      const answer = await update(attempt.made, details);
      if (answer.made && !answer.userErrors?.length) {
        attempt.made = answer.made;
        attempt.details = text;
      }
      return answer;
    },
    made: () => latest.current?.made,
    /** Gives up, with what the bank has made. Where no answer has come, the same id asks for it again. */
    async giveUp(): Promise<Made | null | undefined> {
      const attempt = latest.current;
      latest.current = undefined;
      if (!attempt?.unanswered || attempt.made) return attempt?.made;
      return (await create(attempt.unanswered, attempt.clientMutationId)).made;
    },
  };
}
