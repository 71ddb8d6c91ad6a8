import { attempt } from '../core/attempt';
import {
  type LoggerService,
  type LoggerStartOptions,
  type LogLine,
  type LogLineWithError,
  ObservabilityEnvironment,
} from '../core/contracts';
import { coerceThrowableToError } from '../core/errors';
import type { LoggerEvent } from '../core/events';
import { admits, levelOrdinals } from '../core/levels';
import { getObservabilityError } from '../crash-reports/getObservabilityError';
import { logTheLogger } from './logTheLogger';

type UnstampedEvent = Omit<LoggerEvent, 'createdTimeMs' | 'application'>;

/** Passes log lines to all handlers that accept them, without waiting for any. */
export class InternalLogger implements LoggerService {
  readonly className = 'InternalLogger';
  private readonly isDevelopment: boolean;
  private readonly minOrdinalLevel: number;

  constructor(readonly startOptions: LoggerStartOptions) {
    this.isDevelopment = startOptions.environment === ObservabilityEnvironment.Development;
    this.minOrdinalLevel = this.isDevelopment ? levelOrdinals.DEBUG : levelOrdinals.INFO;
  }

  start() {
    this.info({
      tags: [this.className],
      message: '🚀 InternalLogger started',
      metadata: { startOptions: this.startOptions },
    });
  }

  debug({ tags, message, metadata }: LogLine) {
    this.handleEvent({ level: 'DEBUG', source: 'RN', tags, message, metadata });
  }

  info({ tags, message, metadata }: LogLine) {
    this.handleEvent({ level: 'INFO', source: 'RN', tags, message, metadata });
  }

  warn({ tags, message, error: thrown, metadata }: LogLineWithError) {
    const error = thrown == null ? undefined : coerceThrowableToError(thrown);
    this.handleEvent({ level: 'WARN', source: 'RN', tags, message, metadata, error });
  }

  error({ tags, message, error: thrown, metadata }: LogLineWithError) {
    const error = coerceThrowableToError(thrown);
    this.handleEvent({ level: 'ERROR', source: 'RN', tags, message, metadata, error });
  }

  /** Logs an event that was created elsewhere, with its own time. */
  logEvent(event: UnstampedEvent & { createdTimeMs?: number }) {
    this.processLogEvent(event, event.createdTimeMs ?? Date.now());
  }

  flush() {
    for (const handler of this.startOptions.handlers)
      attempt(
        () => handler.flush(),
        (error) =>
          logTheLogger.logError({ message: `[${handler.className}] Failed to flush`, error }),
      );
  }

  private handleEvent(event: UnstampedEvent) {
    this.processLogEvent(event, Date.now());
  }

  private processLogEvent(event: UnstampedEvent, createdTimeMs: number) {
    const { application, devOptions, handlers } = this.startOptions;
    if (this.isDevelopment && devOptions.handlersDisabled) return;
    if (levelOrdinals[event.level] < this.minOrdinalLevel) return;
    if (event.level === 'DEBUG' && devOptions.tags.length > 0)
      if (!event.tags.some((tag) => devOptions.tags.includes(tag))) return;

    const logEvent: LoggerEvent = { ...event, createdTimeMs, application };
    const error = event.error && getObservabilityError(event.error);
    for (const handler of handlers) {
      if (!admits(handler.footprint, event)) continue;
      attempt(
        () => handler.handleEvent({ ...logEvent, error, handlerMetadata: undefined }),
        (failure) =>
          logTheLogger.log({
            message: `[${handler.className}] Failed to handle log event`,
            logEvent,
            error: getObservabilityError(failure),
          }),
      );
    }
  }
}
