export * from './contracts';
export { coerceThrowableToError } from './errors';
export * from './events';
export * from './globals';
export { InMemoryUpdateGlobals, type UpdateGlobalsValues } from './InMemoryUpdateGlobals';
export {
  FLAG_LEVEL_ALL,
  FLAG_LEVEL_DEBUG,
  FLAG_LEVEL_ERROR,
  FLAG_LEVEL_INFO,
  FLAG_LEVEL_WARN,
  FLAG_SOURCE_ALL,
  getFootprint,
  type LogLevel,
  type Source,
} from './levels';
export { createLogMessageFromEvent, createStringFromTags, trimStacktrace } from './logLine';
export * from './noOp';
export { ObservabilityError, type ObservabilityErrorOptions } from './ObservabilityError';
