import type { FeatureCode, Mutation } from '../api.generated';
import type { BankBusiness } from '../BankBusiness';

/** Why the bank refuses a request: a text for the customer, and the form field that it is about. */
export class Refusal {
  constructor(
    readonly message: string,
    readonly field: string[] = [],
    readonly code: string | null = null,
  ) {}
}

/** Builds the answer to a mutation: its result, or the refusal as a user error. */
export function answerMutation<Result extends object>(run: () => Result | Refusal) {
  const result = run();
  if (!(result instanceof Refusal)) return { ...result, userErrors: [] };
  const { code, message, field } = result;
  return { userErrors: [{ code, message, field: field.length > 0 ? ['input', ...field] : null }] };
}

/**
 * Executes a request once per idempotency key and then repeats the first answer, since that may get
 * lost on its way to the phone. A refused request changed nothing, so a retry is executed.
 */
export function once<Result extends object>(
  { done }: BankBusiness,
  operation: keyof Mutation,
  key: string | null | undefined,
  run: () => Result | Refusal,
) {
  const known = key && done.get(`${operation} ${key}`);
  if (known) return known as Result & { userErrors: [] };
  const answer = answerMutation(run);
  if (key && answer.userErrors.length === 0) done.set(`${operation} ${key}`, answer);
  return answer;
}

/** Returns a refusal if the business can't move money now, or can't use this feature. */
export function refuseIfRestricted({ restriction, withheld }: BankBusiness, feature?: FeatureCode) {
  if (restriction === 'ACTIVE' || restriction === 'PENDING_REMEDIATION')
    return new Refusal('Money can’t be moved until your identity is verified.');
  return feature && withheld.has(feature)
    ? new Refusal('This isn’t available for your business right now.')
    : undefined;
}
