type Callable = () => unknown;

/** Awaits a function and its result; undefined if anything fails. */
export async function safePromise(action: Callable | Promise<Callable>): Promise<unknown> {
  try {
    return await (await action)();
  } catch {
    return undefined;
  }
}
