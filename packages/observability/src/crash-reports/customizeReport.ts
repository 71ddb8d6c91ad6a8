import type { CrashReport } from '@ledgora/platform';
import type { Metadata } from '../core/events';
import { createStringFromTags } from '../core/logLine';

const logTab = 'Log';

/** Tells a crash report which log line it comes from. */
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

  // Frames without line numbers look alike; such reports are told apart by what was logged.
  const error = report.errors[0];
  const frame = error?.stacktrace[0];
  if (!error || !frame || frame.lineNumber) return;
  report.groupingHash = `${tag}:${message}`;
  report.addMetadata(logTab, 'Initial message', error.errorMessage);
  error.errorMessage = message;
}
