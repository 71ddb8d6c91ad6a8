import { jsonText } from '@ledgora/platform';
import { VelotraxRetriesExceededError, VelotraxUnableToProduceError } from './errors';
import type { Middleware, Next, PipelineBatch, PipelineEvent } from './events';

/** Retries with pauses that double each time, unless the edge has rejected the event itself. */
export class RetryMiddleware implements Middleware {
  constructor(
    private readonly maxRetries = 3,
    private readonly delayMs = 150,
  ) {}

  async do(sent: PipelineEvent | PipelineBatch, next: Next) {
    let failures = '';
    for (let attempt = 0; attempt < this.maxRetries; attempt++) {
      try {
        return await next(sent);
      } catch (error) {
        failures += ` Retry count:${attempt + 1} Error msg:${(error as Error).message}\n`;
        if (isRefusal(error)) throw error;
        await this.delay(this.delayMs * 2 ** attempt);
      }
    }
    throw new VelotraxRetriesExceededError(
      failures
        ? new Error(
            `Retry count of ${this.maxRetries} exceeded. Failed with error: \n${failures}` +
              ` Aborting request for ${jsonText(sent)}`,
          )
        : new Error(),
    );
  }

  delay(ms: number) {
    return new Promise<void>((resolve) => setTimeout(resolve, ms));
  }
}

function isRefusal(error: unknown): boolean {
  if (!(error instanceof VelotraxUnableToProduceError)) return false;
  const { status = 0 } = error.response;
  return status >= 400 && status < 500;
}
