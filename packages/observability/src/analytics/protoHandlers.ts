import {
  type AnalyticHandler,
  type Interceptor,
  ObservabilityEnvironment,
} from '../core/contracts';
import type { AnalyticHandlerEvent, Application } from '../core/events';
import { InMemoryUpdateGlobals } from '../core/InMemoryUpdateGlobals';
import { intercept } from '../core/interceptors';
import type { Source } from '../core/levels';
import { JorvClient } from '../jorv/JorvClient';
import { BatchMiddleware, BatchMiddlewareAsyncStorage, type BatchOptions } from './BatchMiddleware';
import { createEnvelope } from './envelope';
import { buildEventPayload } from './jorvProtoEvent';
import {
  type HttpOptions,
  type Log,
  type ProtoEnvelope,
  type ProtoMiddleware,
  type ProtoProducer,
  ProtoRetryMiddleware,
  type RetryOptions,
  SimpleProtoClient,
} from './protoClient';

export interface ProtoRecord {
  application: Application;
  createdTimeMs: number;
  source: Source;
  /** The tracked event, with the payload that was built from it. */
  event: AnalyticHandlerEvent;
  envelope: ProtoEnvelope;
}

interface HandlerOptions {
  environment: ObservabilityEnvironment;
  application: Application;
  jorv?: JorvClient;
  interceptors?: readonly Interceptor<ProtoRecord>[];
}

abstract class EnvelopeHandler implements AnalyticHandler {
  abstract readonly className: string;
  readonly globals = InMemoryUpdateGlobals.Instance();
  private readonly setting: HandlerOptions & { jorv: JorvClient };

  constructor(options: HandlerOptions) {
    const { name, os, buildVersion } = options.application;
    const jorv =
      options.jorv ??
      new JorvClient({ application: name, platform: os, applicationVersion: buildVersion });
    this.setting = { ...options, jorv };
  }

  async handleEvent(event: AnalyticHandlerEvent): Promise<void> {
    const { application, interceptors = [] } = this.setting;
    const { createdTimeMs, source } = event;
    const payload = buildEventPayload(event.payload, this.setting);
    const envelope = createEnvelope(payload, application, this.globals.values, createdTimeMs);
    const record = { application, createdTimeMs, source, event: { ...event, payload }, envelope };
    await intercept<ProtoRecord>(record, interceptors, (sent) => this.send(sent));
  }

  abstract flush(): Promise<void>;
  protected abstract send(record: ProtoRecord): Promise<void>;
}

/** Sends tracked events to the event collector, in batches that survive a restart of the app. */
export class ProtoAnalyticHandler extends EnvelopeHandler {
  readonly className = 'ProtoAnalyticHandler';
  private readonly client: SimpleProtoClient;

  constructor(
    options: HandlerOptions & {
      producer?: ProtoProducer;
      middleware?: readonly ProtoMiddleware[];
      httpOptions?: HttpOptions;
      batchOptions?: BatchOptions;
      retryOptions?: RetryOptions;
      logOptions?: { logger?: Log };
    },
  ) {
    super(options);
    const { environment, producer, httpOptions, batchOptions = {}, retryOptions = {} } = options;
    const logger = options.logOptions?.logger ?? (() => {});
    const storage = BatchMiddlewareAsyncStorage.Instance();
    if (environment === ObservabilityEnvironment.Development) storage.clear().catch(() => {});
    const isBatching = (batchOptions.maxQueueSize ?? 2) > 1;
    const isRetrying = (retryOptions.maxRetries ?? 1) > 0;
    this.client = new SimpleProtoClient({
      endpoint: environment,
      producer,
      httpOptions,
      middleware: [
        ...(isBatching ? [new BatchMiddleware({ ...batchOptions, storage, logger })] : []),
        ...(isRetrying ? [new ProtoRetryMiddleware({ ...retryOptions, logger })] : []),
        ...(options.middleware ?? []),
      ],
    });
  }

  flush = () => this.client.flush();
  protected send = ({ envelope }: ProtoRecord) => this.client.produceEvent(envelope);
}

/** Passes tracked events to the queue of another service. */
export class EventProcessingProtoAnalyticHandler extends EnvelopeHandler {
  readonly className = 'EventProcessingProtoAnalyticHandler';
  private readonly sink: { enqueue(record: ProtoRecord): Promise<void> };

  constructor(options: HandlerOptions & { sink: { enqueue(record: ProtoRecord): Promise<void> } }) {
    super(options);
    this.sink = options.sink;
  }

  flush = async () => {};
  protected send = (record: ProtoRecord) => this.sink.enqueue(record);
}
