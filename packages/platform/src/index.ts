export { buildSettings } from './build/settings';
export {
  type CrashBreadcrumbType,
  type CrashMetadata,
  type CrashReport,
  type CrashReporter,
  crashReporter,
} from './crash-reporter/crashReporter';
export { type Http, http } from './http/http';
export { jsonText } from './jsonText';
export { type KeyStore, keyStore } from './key-store/keyStore';
export { phone } from './phone';
export { nativeObservability } from './telemetry/nativeObservability';
export {
  type Telemetry,
  type TelemetryAttributes,
  type TelemetryConfig,
  telemetry,
} from './telemetry/telemetry';
