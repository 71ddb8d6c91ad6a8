import type { FeatureCode, Mutation } from '../api.generated';
import type { BankBusiness } from '../BankBusiness';

/** What a customer did wrong: a text for them, and the field of the form that it is about. */
export class Refusal {
  constructor(
    readonly message: string,
    readonly field: string[] = [],
    readonly code: string | null = null,
  ) {}
}

/** Answers a mutation: with what it brought about, or with the reason why nothing happened. */
export function settle<Result extends object>(run: () => Result | Refusal) {
  const result = run();
  if (!(result instanceof Refusal)) return { ...result, userErrors: [] };
  const { code, message, field } = result;
  return { userErrors: [{ code, message, field: field.length > 0 ? ['input', ...field] : null }] };
}

/**
 * Does a thing once, however often it is asked for with the same key: an answer may get lost on its
 * way to the phone. What was refused did not happen, so the next attempt counts.
 */
export function once<Result extends object>(
  { done }: BankBusiness,
  operation: keyof Mutation,
  key: string | null | undefined,
  run: () => Result | Refusal,
) {
  const known = key && done.get(`${operation} ${key}`);
  if (known) return known as Result & { userErrors: [] };
  const answer = settle(run);
  if (key && answer.userErrors.length === 0) done.set(`${operation} ${key}`, answer);
  return answer;
}

/** Why nobody may move money of this business now, or not in this way, if so. */
export function standstill({ restriction, withheld }: BankBusiness, feature?: FeatureCode) {
  if (restriction === 'ACTIVE' || restriction === 'PENDING_REMEDIATION')
    return new Refusal('Money can’t be moved until your identity is verified.');
  return feature && withheld.has(feature)
    ? new Refusal('This isn’t available for your business right now.')
    : undefined;
}
