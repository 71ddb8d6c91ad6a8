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

/** Anything can be thrown; the rest of the pipeline deals with error objects only. */
export function coerceThrowableToError(value: unknown): Error {
  return value instanceof Error ? value : createNamedError(textOf(value));
}

function textOf(value: unknown): string {
  try {
    return String(value);
  } catch {
    // An object without a prototype, or one whose toString fails.
    return Object.prototype.toString.call(value);
  }
}
