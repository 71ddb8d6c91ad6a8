/** What the server found wrong with the user's own input. */
export class UserError extends Error {
  constructor(
    message: string,
    readonly field?: string,
    readonly code?: string,
  ) {
    super(message);
  }
}

/** An instance of a subtype is none. */
export function isUserError(value: unknown): value is UserError {
  return (value as UserError | null | undefined)?.constructor === UserError;
}

export function getFirstUserError<T>(result: { userErrors: readonly T[] }): T | null {
  return result.userErrors[0] ?? null;
}
