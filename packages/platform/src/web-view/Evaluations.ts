interface Result {
  id: number;
  json?: string;
  error?: string;
}

/** The scripts that the app has sent to a page and whose results it is waiting for. */
export class Evaluations {
  readonly #waiting = new Map<number, (result: Result) => void>();
  #last = 0;

  start(ask: (id: number) => void): Promise<string> {
    const id = ++this.#last;
    return new Promise((resolve, reject) => {
      this.#waiting.set(id, ({ json, error }) =>
        json === undefined ? reject(new Error(error)) : resolve(json),
      );
      ask(id);
    });
  }

  end(result: Result) {
    this.#waiting.get(result.id)?.(result);
    this.#waiting.delete(result.id);
  }

  /** Rejects all of them, since their page has gone. */
  abandon() {
    for (const id of [...this.#waiting.keys()]) this.end({ id, error: 'The page has gone.' });
  }
}
