import { VelotraxUnableToInstantiateMiddlewareError } from './errors';
import {
  isCompositeVelotraxEvent,
  type Middleware,
  type Next,
  type PipelineBatch,
  type PipelineEvent,
} from './events';

/** Provides the user's consent. */
export abstract class ConsentTrackingProvider {
  readonly version: string;

  constructor({ version }: { version: string }) {
    this.version = version;
  }

  /** Adds the user's consent to the event's metadata. */
  abstract annotateEvent(event: PipelineEvent): Promise<PipelineEvent>;
  /** The kinds of consent of which an event needs at least one. */
  abstract getRequiredConsentForEmission(): readonly string[];
}

/** Holds events back until the user has consented. */
export class ConsentTrackingMiddleware implements Middleware {
  private readonly provider: ConsentTrackingProvider;
  private readonly isStrictlyNecessary: (event: PipelineEvent) => boolean;
  private eventsAwaitingConsent: PipelineEvent[] = [];

  constructor(options: {
    provider: ConsentTrackingProvider;
    isStrictlyNecessary?: (event: PipelineEvent) => boolean;
  }) {
    if (!options?.provider)
      throw new VelotraxUnableToInstantiateMiddlewareError(
        'ConsentTrackingMiddleware requires an instance of ConsentTrackingProvider',
      );
    this.provider = options.provider;
    this.isStrictlyNecessary = options.isStrictlyNecessary ?? (() => false);
  }

  do(sent: PipelineEvent | PipelineBatch, next: Next) {
    return isCompositeVelotraxEvent(sent) ? this.doEvent(sent, next) : this.doBatch(sent, next);
  }

  isConsentGivenForEmission({ metadata }: PipelineEvent): boolean {
    const required = this.provider.getRequiredConsentForEmission();
    return Array.isArray(metadata?.consent) && metadata.consent.some((it) => required.includes(it));
  }

  async processBufferedEvents(next: Next) {
    if (this.eventsAwaitingConsent.length === 0) return;
    const held = this.eventsAwaitingConsent;
    this.eventsAwaitingConsent = [];
    try {
      await next({ events: await this.annotate(held) });
    } catch (error) {
      // They are sent with the next event, before those that have been added meanwhile.
      this.eventsAwaitingConsent = [...held, ...this.eventsAwaitingConsent];
      throw error;
    }
  }

  private async doEvent(event: PipelineEvent, next: Next) {
    const annotated = await this.provider.annotateEvent(event);
    if (this.isConsentGivenForEmission(annotated)) await this.processBufferedEvents(next);
    else if (!this.isStrictlyNecessary(annotated)) {
      this.eventsAwaitingConsent.push(event);
      return {
        status: 0,
        message: 'Consent not granted and event not marked strictly necessary, event not sent',
      };
    }
    return next(annotated);
  }

  private async doBatch(batch: PipelineBatch, next: Next) {
    const { events } = batch;
    const first = events[0] && (await this.provider.annotateEvent(events[0]));
    if (first && this.isConsentGivenForEmission(first)) {
      await this.processBufferedEvents(next);
      return next({ ...batch, events: await this.annotate(events) });
    }

    const necessary = events.filter((event) => this.isStrictlyNecessary(event));
    this.eventsAwaitingConsent.push(...events.filter((event) => !necessary.includes(event)));
    if (necessary.length === 0)
      return {
        status: 0,
        message:
          'Consent not granted for any event, and no event marked strictly necessary, event batch not sent',
      };
    return next({ ...batch, events: await this.annotate(necessary) });
  }

  private annotate(events: readonly PipelineEvent[]) {
    return Promise.all(events.map((event) => this.provider.annotateEvent(event)));
  }
}
