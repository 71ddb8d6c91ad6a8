export interface PushMessage {
  title?: string;
  body?: string;
  data: Record<string, string>;
}

/** Carries messages to phones. A phone listens under its push token. */
export class PushMessages {
  readonly #phones = new Map<string, Set<(message: PushMessage) => void>>();
  /** Everything that was sent, newest last, whether or not a phone was listening. */
  readonly sent: { token: string; message: PushMessage }[] = [];

  listen(token: string, listener: (message: PushMessage) => void): () => void {
    const listeners = this.#phones.get(token) ?? new Set();
    this.#phones.set(token, listeners.add(listener));
    return () => void listeners.delete(listener);
  }

  send(token: string, message: PushMessage) {
    this.sent.push({ token, message });
    for (const listener of this.#phones.get(token) ?? []) listener(message);
  }
}
