/** An error type whose instances carry the given name. */
export function createErrorClass(name: string): new (message?: string) => Error {
  return class extends Error {
    override name = name;
  };
}

export function createErrorWithMessage(name: string, message: string): Error {
  return new (createErrorClass(name))(message);
}

export function createNamedError(name: string): Error {
  return createErrorWithMessage(name, name);
}

/** Turns any thrown value into an error object. */
export function coerceThrowableToError(value: unknown): Error {
  return value instanceof Error ? value : createNamedError(textOf(value));
}

function textOf(value: unknown): string {
  try {
    return String(value);
  } catch {
    // An object without a prototype, or one whose `toString` throws.
    return Object.prototype.toString.call(value);
  }
}
