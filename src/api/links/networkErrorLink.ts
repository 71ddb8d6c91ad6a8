import { onError } from '@apollo/client/link/error';
import { Observability } from '@ledgora/observability';
import { isPaymentRequiredError } from '#core/errors';

export const createNetworkErrorLink = (logTag: string) =>
  onError(({ networkError }) => {
    if (networkError) logNetworkError(networkError, [logTag, 'errorLink']);
  });

/**
 * Network errors are common, so they are only logged for debugging. A shop that has to pay first
 * causes a warning.
 */
export function logNetworkError(error: Error, tags: string[]) {
  if (isPaymentRequiredError(error))
    Observability.logger.warn({ tags, message: 'Payment required (402)', error });
  else
    Observability.logger.debug({
      tags,
      message: `Network error ${error.message}`,
      metadata: { error },
    });
}
