import { useBankingDrovanneProxyApolloClient } from '#api';
import {
  FundaraLineAcceptanceFlowStateDocument,
  useActivateFundaraLineAccountMutation,
} from '#api/bankingDrovanneProxy/lending';
import { isUserAuthCancelled } from '#core/errors';
import { ToravelAccountStatus } from '#core/schema';
import { useSubmission } from '#core/submission';
import { useForgetBusiness } from './useForgetBusiness';

/** Accepts the offer. The returned function fails unless the bank has opened the line of credit. */
export function useActivateAccount(onActivated: () => void) {
  const client = useBankingDrovanneProxyApolloClient();
  const [activate] = useActivateFundaraLineAccountMutation();
  const { isSubmitting, submit } = useSubmission();
  const forgetBusiness = useForgetBusiness();

  async function accept() {
    const { data, errors } = await activate({ variables: { input: {} } });
    const failure = errors?.find(({ message }) => message);
    if (failure) throw new Error(failure.message);
    if (!data?.activateAccount) throw new Error('Fundara account activation failed');
    const refusal = data.activateAccount.userErrors.find(({ message }) => message);
    if (refusal) throw new Error(refusal.message);
  }

  async function isAccepted(): Promise<boolean> {
    try {
      const { data } = await client.query({
        query: FundaraLineAcceptanceFlowStateDocument,
        fetchPolicy: 'no-cache',
      });
      const status = data.toravelAccount?.status;
      return status === ToravelAccountStatus.Pending || status === ToravelAccountStatus.Active;
    } catch {
      return false;
    }
  }

  async function activateAccount() {
    await submit(async () => {
      try {
        await accept();
      } catch (error) {
        // An answer that got lost, or a refusal after it, may stand for an open line of credit.
        if (isUserAuthCancelled(error) || !(await isAccepted())) throw error;
      }
      onActivated();
      forgetBusiness();
      // An offer is accepted once: the next press only looks how it stands.
      return 'done';
    });
  }
  return { activateAccount, isActivating: isSubmitting };
}
