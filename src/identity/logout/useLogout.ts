import type { IdentityClient } from '@ledgora/identity';
import { useClearAllApolloStores } from '#api';
import { signOutTasks, useIdentityContext } from '#core/account';
import { useActiveShop, useResetDestinations, useSelectedBusiness } from '#core/business';
import { resetKivaroRoute, resetNavigation } from '#core/navigation';
import { removeTransientKeys } from '#core/storage';
import { runAllSteps, type Step } from './runAllSteps';
import { shareLogout } from './runningLogout';

interface Thoroughness {
  /** Also removes the stored accounts and their data. */
  deleteSensitiveData: boolean;
}
export interface LogoutOptions extends Thoroughness {
  tags: string[];
}

export async function clearTokens(identityClient: IdentityClient): Promise<void> {
  const accounts = await identityClient.getLoggedInAccounts();
  const results = await Promise.allSettled(
    accounts.map((account) => identityClient.logout(account, false)),
  );
  for (const result of results) if (result.status === 'rejected') throw result.reason;
}

const deletionFailed = {
  tags: ['deleteSensitiveDataFromDevice'],
  message: 'Exception deleting sensitive data from device',
};

/** The features' own steps, which remove the user's data. */
export const signOutSteps = (options: Thoroughness): Step[] =>
  signOutTasks().map(({ run, ...onFailure }) => [() => run(options), onFailure]);

/** Removes what the phone keeps of a former user. The next login may already be under way, so its tokens stay. */
export const forgetFormerUser = () =>
  runAllSteps([
    ...signOutSteps({ deleteSensitiveData: true }),
    [removeTransientKeys, deletionFailed],
  ]);

/** Resets the account, the business and everything that depends on them. */
export function useResetAccount() {
  const { identityClient, setAccount, setSessionId } = useIdentityContext();
  const { switchActiveShop } = useActiveShop();
  const { clearSelectedBusiness } = useSelectedBusiness();
  const resetDestinations = useResetDestinations();

  return ({ deleteSensitiveData }: Thoroughness) => {
    const deletion: Step[] = [
      [() => clearTokens(identityClient), deletionFailed],
      [removeTransientKeys, deletionFailed],
    ];
    return runAllSteps([
      [
        () => {
          switchActiveShop();
          clearSelectedBusiness();
          setAccount(undefined);
          setSessionId(undefined);
          resetDestinations();
          resetKivaroRoute();
        },
        { tags: ['useResetAccount'], message: 'Exception resetting the session' },
      ],
      ...signOutSteps({ deleteSensitiveData }),
      [
        () => identityClient.clearAllWebviewCookies(),
        {
          tags: ['useResetAccount', 'clearAllWebviewCookies'],
          message: 'Exception clearing web-view cookies',
        },
      ],
      ...(deleteSensitiveData ? deletion : []),
    ]);
  };
}

/** The steps of a logout, for `useFullLogout`, which adds others. */
export function useLogoutSteps() {
  const reset = useResetAccount();
  const clearStores = useClearAllApolloStores();
  return ({ deleteSensitiveData, tags }: LogoutOptions) => {
    resetNavigation('Welcome');
    return runAllSteps([[() => reset({ deleteSensitiveData })], [() => clearStores({ tags })]]);
  };
}

/** Ends the session in the app and returns to Welcome. */
export function useLogout() {
  const logout = useLogoutSteps();
  return (options: LogoutOptions) =>
    shareLogout(options.deleteSensitiveData, () => logout(options));
}
