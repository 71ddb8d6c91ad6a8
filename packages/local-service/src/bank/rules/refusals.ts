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
  idempotencyKey: string,
  run: () => Result | Refusal,
) {
  const known = done.get(idempotencyKey);
  if (known) return known as Result & { userErrors: [] };
  const answer = settle(run);
  if (answer.userErrors.length === 0) done.set(idempotencyKey, answer);
  return answer;
}
