import type { CrashReport } from '@ledgora/platform';
import type { Metadata } from '../core/events';
import { createStringFromTags } from '../core/logLine';

const logTab = 'Log';

/** Adds the log line that a crash report belongs to. */
export function customizeReport({
  report,
  tags,
  message,
  severity,
  initialContext = report.context,
  metadata,
  groupingHash,
}: {
  report: CrashReport;
  tags: readonly string[];
  message: string;
  severity: CrashReport['severity'];
  initialContext?: string;
  metadata?: Metadata;
  groupingHash?: string;
}) {
  const tag = createStringFromTags(tags);
  report.addMetadata(logTab, {
    Tag: tag,
    Message: message,
    ...(metadata && { Metadata: metadata }),
    'Initial context': initialContext,
  });
  report.severity = severity;
  report.context = tag;
  if (groupingHash) {
    report.groupingHash = groupingHash;
    return;
  }

  // Without line numbers all stack frames look alike, so such reports are grouped by their log message.
  const error = report.errors[0];
  const frame = error?.stacktrace[0];
  if (!error || !frame || frame.lineNumber) return;
  report.groupingHash = `${tag}:${message}`;
  report.addMetadata(logTab, 'Initial message', error.errorMessage);
  error.errorMessage = message;
}
