import { Observability } from '@ledgora/observability';
import { getInstallId } from '@ledgora/platform';
import { useBankingApolloClient } from '#api';
import { EnrollTrustedDeviceDocument, UnenrollTrustedDeviceDocument } from '#api/banking/device';

/** These requests follow a step-up, and must not trigger another one. */
const options = { fetchPolicy: 'no-cache', errorPolicy: 'all', context: { silent: true } } as const;

/** Expected errors: the login is too old to trust the phone now. */
const expected: unknown[] = ['STALE_AUTHENTICATION', 'MULTI_FACTOR_AUTH_NEEDED'];

/** A trusted phone may prove who the user is by a push message. */
export function useEnrollTrustedDevice() {
  const client = useBankingApolloClient();

  return {
    async enrollTrustedDevice() {
      const { errors = [] } = await client.mutate({
        mutation: EnrollTrustedDeviceDocument,
        variables: { input: { deviceId: await getInstallId() } },
        ...options,
      });
      const graphQLErrors = errors.filter(({ extensions }) => !expected.includes(extensions?.code));
      if (graphQLErrors.length > 0)
        report('enrollTrustedDevice', 'Enroll trusted device failed', graphQLErrors);
    },
    async unenrollTrustedDevice() {
      const { errors = [] } = await client.mutate({
        mutation: UnenrollTrustedDeviceDocument,
        variables: { input: { deviceId: await getInstallId() } },
        ...options,
      });
      if (errors.length > 0)
        report('unenrollTrustedDevice', 'Unenroll trusted device failed', errors);
    },
  };
}

const report = (step: string, message: string, graphQLErrors: readonly unknown[]) =>
  Observability.logger.error({
    tags: ['useEnrollTrustedDevice', step],
    message,
    error: new Error(message),
    metadata: { graphQLErrors },
  });
