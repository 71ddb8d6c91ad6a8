import { http, serviceHost, uuid } from '@ledgora/platform';
import type { ObservabilityEnvironment } from '../core/contracts';

export type ProtoEvent = Record<string, unknown>;
export type ProtoEnvelope = Record<string, unknown>;
export type Log = (message: string, error?: unknown) => void;

/** The key of an event that names its type. */
export const EVENT_TYPE_KEY = '$type';

export const ENDPOINTS = {
  production: `https://${serviceHost('events')}/v1/proto/produce`,
  development: `https://${serviceHost('events-staging')}/v1/proto/produce`,
  origin: '/.well-known/events/produce',
};

export const createGlobalId = (value: string | number) => `gid://vendrix/${value}`;
export const createNewGlobalId = () => createGlobalId(uuid());

export const createProtoEnvelope = (event: ProtoEvent, context: object): ProtoEnvelope => ({
  ...context,
  event,
});

export type ProtoProducer = (envelopes: readonly ProtoEnvelope[]) => Promise<void>;

export interface ProtoMiddleware {
  do(envelopes: readonly ProtoEnvelope[], next: ProtoProducer): Promise<void>;
  flush?(next: ProtoProducer): Promise<void>;
}

export interface HttpOptions {
  headers?: Record<string, string>;
}

const httpProducer =
  (url: string, { headers }: HttpOptions = {}): ProtoProducer =>
  async (events) => {
    const { ok, status } = await http.fetch(url, {
      method: 'POST',
      credentials: 'omit',
      headers: { 'Content-Type': 'application/json; charset=utf-8', ...headers },
      body: JSON.stringify({ events }),
      isAnalytics: true,
    });
    if (!ok) throw new Error(`The collector answered with status ${status}`);
  };

/** Puts events into envelopes and sends them, through each middleware in order. */
export class SimpleProtoClient {
  private readonly middleware: readonly ProtoMiddleware[];
  private readonly producer: ProtoProducer;

  constructor(options: {
    endpoint: ObservabilityEnvironment;
    producer?: ProtoProducer;
    middleware?: readonly ProtoMiddleware[];
    httpOptions?: HttpOptions;
  }) {
    this.middleware = options.middleware ?? [];
    this.producer =
      options.producer ?? httpProducer(ENDPOINTS[options.endpoint], options.httpOptions);
  }

  produceEvent = (envelope: ProtoEnvelope) => this.after(-1)([envelope]);

  async flush(): Promise<void> {
    for (const [i, middleware] of this.middleware.entries())
      await middleware.flush?.(this.after(i));
  }

  private after(index: number): ProtoProducer {
    const next = this.middleware[index + 1];
    return next ? (envelopes) => next.do(envelopes, this.after(index + 1)) : this.producer;
  }
}

export interface RetryOptions {
  maxRetries?: number;
  delayMs?: number;
}

export class ProtoRetryMiddleware implements ProtoMiddleware {
  private readonly maxRetries: number;
  private readonly delayMs: number;

  constructor({ maxRetries = 3, delayMs = 300, logger }: RetryOptions & { logger: Log }) {
    this.maxRetries = maxRetries;
    this.delayMs = delayMs;
    this.log = logger;
  }
  private readonly log: Log;

  async do(envelopes: readonly ProtoEnvelope[], next: ProtoProducer) {
    for (let attempt = 0; ; attempt++) {
      try {
        return await next(envelopes);
      } catch (error) {
        if (attempt >= this.maxRetries) throw error;
        this.log(`Sending events failed, attempt ${attempt + 1}`, error);
        await new Promise((resolve) => setTimeout(resolve, this.delayMs * 2 ** attempt));
      }
    }
  }
}
