import { uuid } from '@ledgora/platform';
import {
  isCompositeVelotraxEvent,
  type Middleware,
  type Next,
  type PipelineBatch,
  type PipelineEvent,
  type Producer,
} from './events';
import {
  DEVELOPMENT_DOMAIN,
  HttpProducer,
  type HttpProducerOptions,
  PRODUCTION_DOMAIN,
} from './HttpProducer';
import { LogProducer } from './LogProducer';

/** The last step of every chain. */
class ProducerMiddleware implements Middleware {
  constructor(private readonly producer: Producer) {}

  do(sent: PipelineEvent | PipelineBatch) {
    return isCompositeVelotraxEvent(sent)
      ? this.producer.produce(sent)
      : this.producer.produceBatch(sent);
  }
}

/**
 * Sends events to the event pipeline, through its middleware. It stores nothing: an event that
 * can't be delivered is lost, and the returned promise rejects.
 */
export class Velotrax {
  private readonly executeChain: Next;

  constructor(producer: Producer, middleware: readonly Middleware[]) {
    this.executeChain = Velotrax.buildMiddlewareChain([
      ...middleware,
      new ProducerMiddleware(producer),
    ]);
  }

  static createHttpProducer({
    production,
    options,
    middleware = [],
  }: {
    production: boolean;
    options?: HttpProducerOptions;
    middleware?: readonly Middleware[];
  }) {
    const domain = production ? PRODUCTION_DOMAIN : DEVELOPMENT_DOMAIN;
    return new Velotrax(new HttpProducer(domain, options), middleware);
  }

  static createHttpProducerWithEndpoint(url: string, middleware: readonly Middleware[] = []) {
    return new Velotrax(HttpProducer.withEndpoint(url), middleware);
  }

  static createLogProducer({
    debugMode,
    middleware = [],
  }: {
    debugMode?: boolean;
    middleware?: readonly Middleware[];
  }) {
    return new Velotrax(new LogProducer(debugMode), middleware);
  }

  /** The first middleware wraps all others. */
  static buildMiddlewareChain(middleware: readonly Middleware[], start = 0): Next {
    return async (sent) =>
      middleware[start]?.do(sent, Velotrax.buildMiddlewareChain(middleware, start + 1));
  }

  /** Adds the time and the id only once, so that they are the same for every retry. */
  async produce(event: PipelineEvent) {
    const stamp = { eventCreatedAtMs: Date.now(), clientMessageId: uuid() };
    return this.executeChain({ ...event, metadata: { ...stamp, ...event.metadata } });
  }

  async produceBatch(batch: PipelineBatch) {
    return this.executeChain(batch);
  }
}
