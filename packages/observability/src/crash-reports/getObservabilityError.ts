import { ApolloError } from '@apollo/client/errors';
import { ObservabilityError } from '../core/ObservabilityError';
import { isUserError } from './UserError';

/** Brings an error into the one shape that handlers receive; a value that is no error has none. */
export function getObservabilityError(value: unknown): ObservabilityError | undefined {
  if (value instanceof ObservabilityError) return value;
  if (typeof value === 'string') return new ObservabilityError({ message: value });
  if (!(value instanceof Error)) return undefined;
  const { message, name } = value;
  if (value instanceof ApolloError)
    return new ObservabilityError({ message, causes: causesOf(value) });
  if (!isUserError(value)) return new ObservabilityError({ message, name, causes: [value] });

  const { field, code } = value;
  const metadata = { ...(field && { field }), ...(code && { code }) };
  return new ObservabilityError({
    message,
    causes: [value],
    metadata: field || code ? metadata : undefined,
  });
}

function causesOf(error: ApolloError): Error[] {
  const causes: Error[] = error.graphQLErrors.map(
    ({ message, path, locations, extensions }, index) =>
      new ObservabilityError({
        name: 'GraphQLFormattedError',
        message,
        metadata: { index, path, locations, extensions },
      }),
  );
  // First: the report of a failed request shows this one's stack.
  if (error.networkError) causes.unshift(error.networkError);
  return causes.length > 0 ? causes : [error];
}
