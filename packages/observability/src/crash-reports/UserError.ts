/** The server has rejected the user's input. */
export class UserError extends Error {
  constructor(
    message: string,
    readonly field?: string,
    readonly code?: string,
  ) {
    super(message);
  }
}

/** Instances of subclasses don't count. */
export function isUserError(value: unknown): value is UserError {
  return (value as UserError | null | undefined)?.constructor === UserError;
}

export function getFirstUserError<T>(result: { userErrors: readonly T[] }): T | null {
  return result.userErrors[0] ?? null;
}
