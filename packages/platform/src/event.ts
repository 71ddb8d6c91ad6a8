/** Tells its listeners each time that something happens. */
export interface Event<T> {
  emit(value: T): void;
  /** Calls back every time, until the returned function is called. */
  subscribe(listener: (value: T) => void): () => void;
}

export function createEvent<T>(): Event<T> {
  const listeners = new Set<(value: T) => void>();
  return {
    emit(value) {
      for (const listener of [...listeners]) listener(value);
    },
    subscribe(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}
