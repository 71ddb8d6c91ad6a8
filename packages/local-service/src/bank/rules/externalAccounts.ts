/*
 * Connects and disconnects a business's accounts at other banks. Connecting takes two steps: the
 * first hands out an id and remembers which account, if any, is to be replaced; the second trades
 * that id for a connected account. Removed accounts stay in the list with a changed status.
 */
import { toExternalAccount } from '../answers/accounts';
import type { Mutation } from '../api.generated';
import type { BankBusiness, ExternalAccount } from '../BankBusiness';
import { newId } from '../ids';
import { answerMutation, once, Refusal } from './refusals';

/** The business's accounts at other banks. */
export const externalAccountRules = (business: BankBusiness) => {
  const { externalAccounts, linking } = business;
  const find = (wanted: string | null | undefined) =>
    externalAccounts.find(({ id }) => id === wanted);

  return {
    initiatePlaidConnection: ({ input: { idempotencyKey, replacedExternalAccountId: replaced } }) =>
      once(business, 'initiatePlaidConnection', idempotencyKey, () => {
        if (replaced && !find(replaced))
          return new Refusal('This account isn’t connected.', ['replacedExternalAccountId']);
        const externalAccountId = newId();
        // Null means that nothing is replaced. It must not be undefined, which the next step takes
        // for an id that was never handed out.
        linking.set(externalAccountId, replaced ?? null);
        return { externalAccountId, linkToken: `link-local-${externalAccountId}` };
      }),

    connectBankAccount: ({ input }) =>
      answerMutation(() => {
        const replaced = linking.get(input.externalAccountId);
        if (replaced === undefined)
          return new Refusal('Start connecting this account again.', ['externalAccountId']);
        // Each id connects one account; a second try with it is refused.
        linking.delete(input.externalAccountId);
        const account: ExternalAccount = {
          id: input.externalAccountId,
          institution: input.institutionName,
          lastDigits: input.externalAccountNumberMask ?? null,
          status: 'active',
        };
        externalAccounts.push(account);
        // The old account is given up only now, when the new one is in the list. An abandoned
        // connection leaves it active.
        const old = find(replaced);
        if (old) old.status = 'removed';
        return { externalAccount: toExternalAccount(account) };
      }),

    deleteExternalAccountConnection: ({ input }) =>
      answerMutation(() => {
        // Finds removed accounts too, so removing one twice gives the same answer again.
        const account = find(input.externalAccountId);
        if (!account) return new Refusal('This account isn’t connected.', ['externalAccountId']);
        account.status = 'removed';
        return { externalAccount: toExternalAccount(account) };
      }),
  } satisfies Partial<Mutation>;
};
