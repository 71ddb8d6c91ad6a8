import type { Account } from '@ledgora/identity';
import { Observability } from '@ledgora/observability';
import { getInstallId } from '@ledgora/platform';
import { useIdentityContext } from '#core/account';
import { isUserAuthCancelled } from '#core/errors';

const tags = ['useUserPresenceLogin'];

export type UserPresenceLoginResult =
  | { status: 'success'; account: Account }
  /** The login was for another account, which was signed out again. */
  | { status: 'email_mismatch' }
  | { status: 'cancelled' }
  | { status: 'error'; error: unknown };

/** Asks the signed-in user to sign in again in the browser, and updates their account. */
export function useUserPresenceLogin() {
  const { account, setAccount, identityClient } = useIdentityContext();

  /** With `tfaPrompt` the login page offers to set up two-step authentication. */
  async function userPresenceLogin({ tfaPrompt = false } = {}): Promise<UserPresenceLoginResult> {
    if (!account)
      return {
        status: 'error',
        error: new Error('Attempting user presence login without an account'),
      };
    const { sub, email } = account.userInfo;
    Observability.logger.info({
      tags,
      message: 'Starting user presence login',
      metadata: { tfaPrompt },
    });
    try {
      const answered = await identityClient.login({
        signUpEnabled: false,
        userPresence: true,
        loginPrompt: true,
        emailLoginHint: email,
        deviceInstallId: await getInstallId(),
        iosPrefersEphemeralSession: true,
        tfaPrompt,
      });
      if (account.session.isLeaving) {
        // The user was signed out meanwhile: this login must not sign them in again.
        await identityClient.logout(answered, true);
        return { status: 'cancelled' };
      }
      if (answered.userInfo.sub === sub) {
        setAccount(answered);
        return { status: 'success', account: answered };
      }
      Observability.logger.warn({
        tags,
        message: 'Different user authenticated during step up flow.',
        metadata: { originalUserId: sub, newUserId: answered.userInfo.sub },
      });
      await identityClient.logout(answered, true);
      return { status: 'email_mismatch' };
    } catch (error) {
      if (isUserAuthCancelled(error) || account.session.isLeaving) return { status: 'cancelled' };
      Observability.logger.error({
        tags,
        message: 'Error during user presence login',
        metadata: { error: error instanceof Error ? error.message : String(error), tfaPrompt },
      });
      return { status: 'error', error };
    }
  }

  return { userPresenceLogin, tfaEnabled: account?.userInfo.tfaEnabled };
}
