import { useActivateFundaraLineAccountMutation } from '#api/bankingDrovanneProxy/lending';
import { useSubmission } from '#core/submission';
import { useForgetBusiness } from './useForgetBusiness';

/** Accepts the offer. The returned function fails unless the bank has opened the line of credit. */
export function useActivateAccount(onActivated: () => void) {
  const [activate] = useActivateFundaraLineAccountMutation();
  const { isSubmitting, submit } = useSubmission();
  const forgetBusiness = useForgetBusiness();

  async function activateAccount() {
    await submit(async () => {
      const { data, errors } = await activate({ variables: { input: {} } });
      const failure = errors?.find(({ message }) => message);
      if (failure) throw new Error(failure.message);
      if (!data?.activateAccount) throw new Error('Fundara account activation failed');
      const refusal = data.activateAccount.userErrors.find(({ message }) => message);
      if (refusal) throw new Error(refusal.message);
      onActivated();
      forgetBusiness();
      // An offer is accepted once: the next press only looks how it stands.
      return 'done';
    });
  }
  return { activateAccount, isActivating: isSubmitting };
}
