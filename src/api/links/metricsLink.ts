/*
 * Sends a duration and an outcome to the meter for a GraphQL request that passes through, and
 * hands answers and errors on unchanged. The answer, the failure and the teardown all call one
 * `record` function, and a flag shared by them lets only the first call count.
 */
import { ApolloLink, type FetchResult, Observable } from '@apollo/client';
import { getMainDefinition } from '@apollo/client/utilities';
import { Observability } from '@ledgora/observability';
import { monotonicClock } from '@ledgora/platform';

export const GRAPHQL_REQUEST_METRIC_NAME = 'cofferly_graphql_request_status';

/**
 * Omitted fields are recorded as the code `none` and the status 0.
 */
interface Outcome {
  status: 'successful' | 'failed' | 'cancelled';
  errorCode?: string;
  statusCode?: number;
}

/** Measures each attempt once: until its first answer, its failure or its cancellation. */
export const createMetricsLink = (clientType: string) =>
  new ApolloLink((operation, forward) => {
    const start = monotonicClock.now();
    // A document with only a fragment has no `operation` field and is counted as a query.
    const definition = getMainDefinition(operation.query);
    let recorded = false;

    function record({ status, errorCode = 'none', statusCode = 0 }: Outcome) {
      if (recorded) return;
      recorded = true;
      Observability.meter.recordHistogram({
        name: GRAPHQL_REQUEST_METRIC_NAME,
        value: monotonicClock.now() - start,
        attributes: {
          queryName: operation.operationName || 'unknown',
          status,
          operationType: 'operation' in definition ? definition.operation : 'query',
          clientType,
          errorCode,
          statusCode,
        },
      });
    }

    return new Observable((observer) => {
      const subscription = forward(operation).subscribe({
        next(result) {
          record(
            result.errors?.length
              ? { status: 'failed', errorCode: codeOfFirst(result.errors) }
              : { status: 'successful' },
          );
          observer.next(result);
        },
        error(error) {
          record({ status: 'failed', ...reasonOf(error) });
          observer.error(error);
        },
        complete: () => observer.complete(),
      });
      // The teardown also runs after an answer or failure has ended the stream, where the flag
      // makes this call do nothing. A stream that completes without any answer is recorded as
      // cancelled here.
      return () => {
        record({ status: 'cancelled' });
        subscription.unsubscribe();
      };
    });
  });

function codeOfFirst(errors: unknown) {
  // Only the first error counts; a missing or non-text code becomes `unknown`.
  const code = (errors as FetchResult['errors'])?.[0]?.extensions?.code;
  return typeof code === 'string' ? code : 'unknown';
}

/** The body of a refused HTTP request has its error codes in the same format as an answer. */
function reasonOf(error: { networkError?: unknown }) {
  // The HTTP details may be on a wrapped `networkError` or on the error itself.
  const { statusCode, result } = (error.networkError ?? error) as {
    statusCode?: unknown;
    result?: { errors?: unknown };
  };
  if (typeof statusCode !== 'number') return { errorCode: 'unknown' };
  // A 403 whose body has no error list gives `unknown` with 403.
  return { errorCode: codeOfFirst(result?.errors), statusCode };
}
