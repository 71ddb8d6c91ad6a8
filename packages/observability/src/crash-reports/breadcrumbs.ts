/*
 * Settles which kind of breadcrumb an event becomes. The interceptor asks its callback and stores
 * the checked answer in handlerMetadata, where BugsnagLogHandler picks it up and checks it again
 * before leaving the breadcrumb.
 */
import type { LogHandlerInterceptor } from '../core/contracts';
import type { LogHandlerEvent } from '../core/events';

/** The kinds of breadcrumb that the crash reporter knows. */
export const BreadcrumbType = {
  Error: 'error',
  Log: 'log',
  Manual: 'manual',
  Navigation: 'navigation',
  Process: 'process',
  Request: 'request',
  State: 'state',
  User: 'user',
} as const;
export type BreadcrumbType = (typeof BreadcrumbType)[keyof typeof BreadcrumbType];

/**
 * Typed as unknown so that includes accepts a value of any type.
 */
const kinds: readonly unknown[] = Object.values(BreadcrumbType);

export function breadcrumbTypeOrUndefined(value: unknown): BreadcrumbType | undefined {
  return kinds.includes(value) ? (value as BreadcrumbType) : undefined;
}

/** Chooses the kind of breadcrumb that an event leaves. */
export class BreadcrumbLogHandlerInterceptor implements LogHandlerInterceptor {
  readonly className = 'BreadcrumbLogHandlerInterceptor';

  constructor(
    private readonly breadcrumbTypeCallback: (
      event: LogHandlerEvent,
    ) => BreadcrumbType | undefined = () => undefined,
  ) {}

  preProcess(event: LogHandlerEvent): LogHandlerEvent {
    const breadcrumbType = breadcrumbTypeOrUndefined(this.breadcrumbTypeCallback(event));
    // Builds a new event and leaves the received one unchanged. The new kind comes last, so it
    // replaces an earlier one even when the callback returns undefined.
    return { ...event, handlerMetadata: { ...event.handlerMetadata, breadcrumbType } };
  }

  postProcess() {}
}
