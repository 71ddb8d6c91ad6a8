/*
 * Holds the debugger's state in module-level signals: the events, which of them are expanded, the
 * pill's corner and the clipboard writer. The exported store exposes them as read-only types, so
 * changes go through its methods and views that read the signals update by themselves.
 */
import { jsonText } from '@ledgora/platform';
import { computed, type ReadonlySignal, signal } from '@preact/signals-core';

/** An event that developers can inspect. */
export interface DebuggerEvent {
  id: string;
  type: string;
  title: string;
  description?: string;
  data?: unknown;
  timestamp: number;
}

export type PillCorner = 'topLeft' | 'topRight' | 'bottomLeft' | 'bottomRight';
export type ClipboardWriter = (text: string) => Promise<void>;

const maxEvents = 500;

const events = signal<readonly DebuggerEvent[]>([]);
const expandedIds = signal<ReadonlySet<string>>(new Set());
const pillPosition = signal<PillCorner>('bottomLeft');
const clipboardWriter = signal<ClipboardWriter | undefined>(undefined);

/** The content of the in-app debugger: the newest events first, until the app closes. */
export const debugStore = {
  events: events as ReadonlySignal<readonly DebuggerEvent[]>,
  pillPosition: pillPosition as ReadonlySignal<PillCorner>,
  canCopy: computed(() => clipboardWriter.value !== undefined),

  async log(entry: Omit<DebuggerEvent, 'id' | 'timestamp'>) {
    // The slice removes the leading "0." and keeps up to 13 characters.
    const id = Math.random().toString(36).slice(2, 15);
    const event = { ...entry, id, timestamp: Date.now() };
    // Keeps 499 older events beside the new one, 500 in all. peek reads without subscribing, so
    // logging inside an effect doesn't make that effect depend on the list. Nothing is awaited, so
    // the event is in place when the call returns.
    events.value = [event, ...events.peek().slice(0, maxEvents - 1)];
  },

  clearEvents() {
    events.value = [];
    debugStore.clearExpanded();
  },

  toggleExpanded(id: string) {
    // A signal notifies its readers when it gets a different value, so the set is copied; changing
    // the held one in place would go unnoticed.
    const ids = new Set(expandedIds.peek());
    if (!ids.delete(id)) ids.add(id);
    expandedIds.value = ids;
  },

  isExpanded: (id: string) => computed(() => expandedIds.value.has(id)),

  clearExpanded() {
    expandedIds.value = new Set();
  },

  setPillPosition(corner: PillCorner) {
    pillPosition.value = corner;
  },

  // Calling it without a writer removes the current one, and canCopy turns false.
  setClipboardWriter(writer?: ClipboardWriter) {
    clipboardWriter.value = writer;
  },

  /** Resolves to true once the event's text is on the clipboard. */
  async copyEvent(event: DebuggerEvent): Promise<boolean> {
    const write = clipboardWriter.peek();
    if (!write) return false;
    try {
      await write(formatEventForClipboard(event));
      return true;
    } catch {
      return false;
    }
  },
};

/**
 * An empty description is left out, and the text is indented by two spaces.
 */
export function formatEventForClipboard(event: DebuggerEvent): string {
  const { title, type, timestamp, description, data } = event;
  return jsonText(
    {
      title,
      type,
      timestamp: new Date(timestamp).toISOString(),
      ...(description && { description }),
      data,
    },
    2,
  );
}
