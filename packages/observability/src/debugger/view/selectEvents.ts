import { jsonText } from '@ledgora/platform';
import type { DebuggerEvent } from '../debugStore';

/** Cached because the data can be large, and never changes. */
const dataTexts = new WeakMap<DebuggerEvent, string>();

export function dataTextOf(event: DebuggerEvent): string {
  let text = dataTexts.get(event);
  if (text === undefined) {
    text = event.data === undefined ? '' : jsonText(event.data, 2);
    dataTexts.set(event, text);
  }
  return text;
}

/** The events of this type, or of all types, that contain the search text. */
export function selectEvents(
  events: readonly DebuggerEvent[],
  type: string | undefined,
  query: string,
): readonly DebuggerEvent[] {
  const ofType = type === undefined ? events : events.filter((event) => event.type === type);
  if (!query.trim()) return ofType;
  const wanted = query.toLowerCase();
  return ofType.filter((event) =>
    [event.title, event.description ?? '', dataTextOf(event)].some((text) =>
      text.toLowerCase().includes(wanted),
    ),
  );
}
