import { createLock, keyStore } from '@ledgora/platform';
import { once } from '../core/once';
import type { Log, ProtoEnvelope, ProtoMiddleware, ProtoProducer } from './protoClient';

const STORAGE_KEY = 'observability.proto-ts.events';

/** Stores unsent events, so that they survive a restart of the app. */
export class BatchMiddlewareAsyncStorage {
  static readonly Instance = once(() => new BatchMiddlewareAsyncStorage());

  async get(): Promise<ProtoEnvelope[]> {
    const text = await keyStore.getItem(STORAGE_KEY);
    return text ? JSON.parse(text) : [];
  }
  set = (events: readonly ProtoEnvelope[]) => keyStore.setItem(STORAGE_KEY, JSON.stringify(events));
  clear = () => keyStore.removeItem(STORAGE_KEY);
}

export interface BatchOptions {
  /** The maximum number of waiting events. Beyond it, the oldest are dropped. */
  maxQueueSize?: number;
  /** The maximum number of events in a request. */
  batchSize?: number;
  /** How long an event may wait for others. */
  maxWaitMs?: number;
}

/** Collects events and sends them in batches. If sending fails, they are sent with the next batch. */
export class BatchMiddleware implements ProtoMiddleware {
  private readonly maxQueueSize: number;
  private readonly batchSize: number;
  private readonly maxWaitMs: number;
  private readonly withLock = createLock();
  private timer?: ReturnType<typeof setTimeout>;

  constructor(
    private readonly options: BatchOptions & {
      storage: Pick<BatchMiddlewareAsyncStorage, 'get' | 'set' | 'clear'>;
      logger: Log;
    },
  ) {
    this.maxQueueSize = options.maxQueueSize ?? 500;
    this.batchSize = Math.min(options.batchSize ?? 20, this.maxQueueSize);
    this.maxWaitMs = options.maxWaitMs ?? 10_000;
  }

  do(envelopes: readonly ProtoEnvelope[], next: ProtoProducer): Promise<void> {
    return this.withLock(async () => {
      const { storage } = this.options;
      const waiting = [...(await this.read()), ...envelopes].slice(-this.maxQueueSize);
      await storage.set(waiting);
      if (waiting.length >= this.batchSize) this.sendSoon(next, 0);
      else if (this.timer === undefined) this.sendSoon(next, this.maxWaitMs);
    });
  }

  flush(next: ProtoProducer): Promise<void> {
    clearTimeout(this.timer);
    this.timer = undefined;
    return this.withLock(async () => {
      const { storage } = this.options;
      let waiting = await this.read();
      while (waiting.length > 0) {
        await next(waiting.slice(0, this.batchSize));
        waiting = waiting.slice(this.batchSize);
        await (waiting.length > 0 ? storage.set(waiting) : storage.clear());
      }
    });
  }

  private sendSoon(next: ProtoProducer, ms: number) {
    clearTimeout(this.timer);
    this.timer = setTimeout(() => {
      this.flush(next).catch((error) => this.options.logger('Events have to wait', error));
    }, ms);
  }

  /** If the stored events can't be read, they are dropped, so that new ones can be sent. */
  private read = () => this.options.storage.get().catch((): ProtoEnvelope[] => []);
}
