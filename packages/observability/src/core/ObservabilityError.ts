import type { Metadata } from './events';

export interface ObservabilityErrorOptions {
  message?: string;
  name?: string;
  metadata?: Metadata;
  causes?: readonly (Error | string)[];
}

/** The form in which errors reach the handlers. Its stack is that of the first cause. */
export class ObservabilityError extends Error {
  readonly className = 'ObservabilityError';
  readonly metadata?: Metadata;
  readonly causes?: readonly Error[];

  constructor({ message, name, metadata, causes }: ObservabilityErrorOptions = {}) {
    super(message ?? 'Unknown error');
    this.name = name || 'Error';
    this.metadata = metadata;
    this.causes = causes?.map((cause) => (typeof cause === 'string' ? new Error(cause) : cause));
    const first = this.causes?.[0];
    if (first) {
      this.cause = first;
      this.stack = first.stack;
    }
  }
}
