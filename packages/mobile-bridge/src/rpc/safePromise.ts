type Callable = () => unknown;

/** Calls a function, which may come later, and waits for what it gives; nothing where anything fails. */
export async function safePromise(action: Callable | Promise<Callable>): Promise<unknown> {
  try {
    return await (await action)();
  } catch {
    return undefined;
  }
}
