import type { DeviceValue } from '../deviceValue';

type Source = (notify: () => void) => () => void;

/** A value that is read from the browser and the simulator, again whenever a source says so. */
export function browserValue<T>(read: () => T, ...sources: Source[]): DeviceValue<T> {
  let last: { value: T; text: string } | undefined;
  const get = () => {
    const value = read();
    const text = JSON.stringify(value);
    if (last?.text !== text) last = { value, text };
    return last.value;
  };
  return {
    get,
    subscribe(listener) {
      // Not read for this alone: some values take the browser long.
      let known = last?.value;
      const notify = () => {
        const value = get();
        if (value === known) return;
        known = value;
        listener(value);
      };
      const ends = sources.map((listen) => listen(notify));
      return () => ends.forEach((end) => void end());
    },
  };
}

/** An event of the window, the document or another part of the browser, where there is one: tests have a window without events. */
export const browserEvent =
  (target: EventTarget | null | undefined, type: string): Source =>
  (notify) => {
    target?.addEventListener?.(type, notify);
    return () => target?.removeEventListener?.(type, notify);
  };
