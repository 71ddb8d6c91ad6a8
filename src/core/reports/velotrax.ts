import {
  type Middleware,
  type Next,
  Observability,
  type PipelineBatch,
  type PipelineEvent,
  RetryMiddleware,
  Velotrax,
  VelotraxRetriesExceededError,
  VelotraxUnableToProduceError,
} from '@ledgora/observability';
import { getInstallId } from '@ledgora/platform';
import { userAgentForVelotrax } from '#core/settings';

class UserAgentMiddleware implements Middleware {
  private readonly userAgent = userAgentForVelotrax();

  do(sent: PipelineEvent | PipelineBatch, next: Next) {
    return next({ ...sent, metadata: { ...sent.metadata, userAgent: this.userAgent } });
  }
}

/** Adds the install id to each event. An event is sent without it when it can't be read. */
export class DeviceInstallIdMiddleware implements Middleware {
  private installIdPromise?: Promise<string | undefined>;

  async do(sent: PipelineEvent | PipelineBatch, next: Next) {
    const deviceInstallId = await this.getCachedInstallId();
    if (!deviceInstallId) return next(sent);
    return next({ ...sent, metadata: { deviceInstallId, ...sent.metadata } });
  }

  private getCachedInstallId() {
    this.installIdPromise ??= getInstallId().catch((error) => {
      Observability.logger.warn({
        tags: ['velotrax', 'DeviceInstallIdMiddleware'],
        message: 'Failed to read deviceInstallId for Velotrax metadata',
        error,
      });
      this.installIdPromise = undefined;
      return undefined;
    });
    return this.installIdPromise;
  }
}

/** The app's only connection to the event pipeline. */
export const velotrax = Velotrax.createHttpProducer({
  production: true,
  middleware: [new RetryMiddleware(), new UserAgentMiddleware(), new DeviceInstallIdMiddleware()],
});

/**
 * Logs a lost event only when the event itself was invalid, not after a failure of the network or a
 * busy server.
 */
export function reportVelotraxError(error: Error) {
  if (error instanceof VelotraxRetriesExceededError) return;
  if (error instanceof VelotraxUnableToProduceError) {
    const { status = 0 } = error.response;
    if (status === 429 || status >= 500) return;
  }
  Observability.logger.error({
    tags: ['velotrax', 'reportVelotraxError'],
    message: error.message,
    error,
  });
}

/** Sends an event without waiting for it. */
export function sendEvent(schemaId: string, payload: Record<string, unknown>) {
  velotrax.produce({ schemaId, payload }).catch(reportVelotraxError);
}
