export { nativeObservability as NativeVendrixObservability } from '@ledgora/platform';
export * from './analytics';
export { ConsoleLogHandler } from './client/ConsoleLogHandler';
export { InternalLogger } from './client/InternalLogger';
export { logTheLogger } from './client/logTheLogger';
export { MobileObservabilityClient } from './client/MobileObservabilityClient';
export { Observability } from './client/Observability';
export * from './core';
export { BugsnagLogHandler } from './crash-reports/BugsnagLogHandler';
export { BugsnagUpdateGlobals } from './crash-reports/BugsnagUpdateGlobals';
export { BreadcrumbLogHandlerInterceptor, BreadcrumbType } from './crash-reports/breadcrumbs';
export { getObservabilityError } from './crash-reports/getObservabilityError';
export { IgnoreLogHandlerInterceptor } from './crash-reports/IgnoreLogHandlerInterceptor';
export { getFirstUserError, isUserError, UserError } from './crash-reports/UserError';
export { apolloDebuggerLink } from './debugger/apolloDebuggerLink';
export { DebuggerLogHandler } from './debugger/DebuggerLogHandler';
export { DebuggerView } from './debugger/DebuggerView';
export {
  type ClipboardWriter,
  type DebuggerEvent,
  debugStore,
  formatEventForClipboard,
  type PillCorner,
} from './debugger/debugStore';
export * from './event-pipeline';
export {
  JorvClient,
  JorvClientVersion,
  type JorvEvent,
  type JorvEventListener,
  type JorvInteraction,
  type JorvScreenView,
} from './jorv/JorvClient';
export * from './jorv/payloadNames';
export {
  commerceObjectIdsFromScreenParams,
  webViewPathFromScreenParams,
  webViewUrlFromScreenParams,
} from './jorv/screenParams';
export { InternalMeter } from './metrics/InternalMeter';
export { InternalTracer } from './metrics/InternalTracer';
export { OpenTelemetry, OtlpEnvironmentType } from './metrics/OpenTelemetry';
export { OpenTelemetryLogHandler } from './metrics/OpenTelemetryLogHandler';
export { OpenTelemetryMetricsHandler } from './metrics/OpenTelemetryMetricsHandler';
export { OpenTelemetryTracerHandler } from './metrics/OpenTelemetryTracerHandler';
export { PIIInterceptor } from './redaction/PIIInterceptor';
export { redactPII } from './redaction/redactPII';
export { redactPIIString } from './redaction/redactPIIString';
