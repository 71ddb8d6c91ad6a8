import type { Metadata } from '../core/events';
import { redactPII } from './redactPII';
import { redactPIIString } from './redactPIIString';

interface Redactable {
  message?: string;
  metadata?: Metadata;
  attributes?: Metadata;
}

/** Keeps personal data and secrets from the handler of a log or a meter. */
export class PIIInterceptor {
  readonly className = 'PIIInterceptor';

  preProcess<Event extends Redactable>(event: Event): Event {
    if (event.message) event.message = redactPIIString(event.message);
    if (event.metadata) event.metadata = redactPII(event.metadata);
    if (event.attributes) event.attributes = redactPII(event.attributes);
    return event;
  }

  postProcess() {}
}
