import { http } from '../http/http';
import { jsonText } from '../jsonText';
import type { CrashMetadata, CrashReport, CrashReporter } from './crashReporter';
import { crashReporter as state } from './simulatedCrashReporter';

/** Sends its reports to the local service, which shows them at http://crash.ledgora.localhost. */
export const crashReporter: CrashReporter = {
  isStarted: () => state.started,
  start() {
    if (state.started) return;
    state.started = true;
    globalThis.window?.addEventListener?.('error', ({ error }) => send(error, true));
    globalThis.window?.addEventListener?.('unhandledrejection', ({ reason }) => send(reason, true));
  },
  leaveBreadcrumb(message, metadata = {}, type = 'manual') {
    state.add({ message, metadata, type, timestamp: new Date().toISOString() });
  },
  notify: (error, onReport) => send(error, false, onReport),
  addMetadata: (tab, values) => void addTo(state.metadata, tab, values),
  getMetadata: (tab) => state.metadata[tab],
  addFeatureFlag: (name, variant) => void state.featureFlags.set(name, variant),
  addFeatureFlags(flags) {
    for (const { name, variant } of flags) state.featureFlags.set(name, variant);
  },
  clearFeatureFlag: (name) => void state.featureFlags.delete(name),
  clearFeatureFlags: () => state.featureFlags.clear(),
  getUser: () => state.user,
  setUser(id) {
    state.user = { id };
  },
};

function send(thrown: unknown, unhandled: boolean, onReport?: (report: CrashReport) => void) {
  const error = thrown instanceof Error ? thrown : new Error(String(thrown));
  const metadata = { ...state.metadata };
  const report: CrashReport = {
    severity: unhandled ? 'error' : 'warning',
    context: globalThis.location?.pathname,
    errors: [{ errorMessage: error.message, stacktrace: framesOf(error) }],
    addMetadata(tab: string, keyOrValues: string | CrashMetadata, value?: unknown) {
      addTo(
        metadata,
        tab,
        typeof keyOrValues === 'string' ? { [keyOrValues]: value } : keyOrValues,
      );
    },
  };
  onReport?.(report);
  const body = jsonText({
    ...report,
    addMetadata: undefined,
    errorClass: error.name,
    unhandled,
    metadata,
    user: state.user,
    featureFlags: Object.fromEntries(state.featureFlags),
    breadcrumbs: state.breadcrumbs,
  });
  // A report that cannot be sent must not become the next error.
  http
    .fetch('https://crash.ledgora.localhost/reports', {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body,
    })
    .catch(() => {});
}

function addTo(metadata: Record<string, CrashMetadata>, tab: string, values: CrashMetadata) {
  metadata[tab] = { ...metadata[tab], ...values };
}

function framesOf({ stack = '' }: Error) {
  return stack
    .split('\n')
    .filter((line) => /^\s*at /.test(line))
    .map((line) => {
      const [, file, row] = /\(?(\S+?):(\d+):\d+\)?$/.exec(line) ?? [];
      return { method: line.trim().slice(3), file, lineNumber: row ? Number(row) : undefined };
    });
}
