import type { Account, IdentityClient } from '@ledgora/identity';
import { Observability } from '@ledgora/observability';
import { backgroundModule } from '@ledgora/platform';

type LoginOptions = Parameters<IdentityClient['login']>[0];

/** Signs in with the system's browser, and keeps the app alive behind it. */
export async function authorize(
  identityClient: IdentityClient,
  options: LoginOptions,
): Promise<Account> {
  backgroundModule.setAuthenticating(true);
  try {
    const account = await identityClient.login(options);
    Observability.meter.increment({ name: 'identity_mobile_login_success' });
    return account;
  } finally {
    backgroundModule.setAuthenticating(false);
  }
}

/** Ends the session at the identity service and on this phone. `beforeLogout` runs first. */
export const deleteSession = (
  identityClient: IdentityClient,
  account: Account,
  beforeLogout?: () => Promise<void>,
) => identityClient.logout(account, true, beforeLogout);
