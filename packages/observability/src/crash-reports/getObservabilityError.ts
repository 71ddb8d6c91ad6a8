import { ApolloError } from '@apollo/client/errors';
import { ObservabilityError } from '../core/ObservabilityError';
import { isUserError } from './UserError';

/** Converts an error into the form that handlers receive. Returns undefined for other values. */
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
  // Comes first, so that the report of a failed request shows the stack of this error.
  if (error.networkError) causes.unshift(error.networkError);
  return causes.length > 0 ? causes : [error];
}
