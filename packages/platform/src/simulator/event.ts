/** Something that happens to the phone and leaves no state behind. */
export interface Event<T> {
  emit(value: T): void;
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
