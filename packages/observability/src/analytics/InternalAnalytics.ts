import { attempt } from '../core/attempt';
import type {
  AnalyticHandler,
  AnalyticsService,
  TrackedInteraction,
  TrackedScreenView,
} from '../core/contracts';
import { coerceThrowableToError } from '../core/errors';
import type { Metadata } from '../core/events';
import { HandlerService } from '../core/HandlerService';
import type { Source } from '../core/levels';
import {
  AnalyticsEventHandlerMetadataIdentifier,
  AnalyticsEventPayloadTypeIdentifier,
  AnalyticsEventTrackingType,
} from '../jorv/payloadNames';

/** Passes every tracked event to each handler, which sends it to its own service. */
export class InternalAnalytics extends HandlerService<AnalyticHandler> implements AnalyticsService {
  readonly className = 'InternalAnalytics';

  track(payload: Metadata) {
    this.trackEvent({ payload, source: 'RN' });
  }

  trackScreenView(view: TrackedScreenView) {
    const type = AnalyticsEventTrackingType.ScreenView;
    this.track({ ...view, [AnalyticsEventPayloadTypeIdentifier]: type });
  }

  trackUserInteraction(interaction: TrackedInteraction) {
    const type = AnalyticsEventTrackingType.Interaction;
    this.track({ ...interaction, [AnalyticsEventPayloadTypeIdentifier]: type });
  }

  /** Tracks an event that was created elsewhere, with its own time. */
  trackEvent(event: { payload: Metadata; createdTimeMs?: number; source: Source }) {
    const { [AnalyticsEventHandlerMetadataIdentifier]: handlerMetadata, ...payload } =
      event.payload;
    const { application, handlers } = this.startOptions;
    const { createdTimeMs = Date.now(), source } = event;
    for (const handler of handlers)
      attempt(
        () =>
          handler.handleEvent({
            payload: { ...payload },
            createdTimeMs,
            application,
            source,
            handlerMetadata: handlerMetadata as Metadata | undefined,
          }),
        (failure) => {
          const error = coerceThrowableToError(failure);
          this.logger.error({
            tags: [this.className, handler.className, error.name],
            message: error.message,
            error,
          });
        },
      );
  }
}
