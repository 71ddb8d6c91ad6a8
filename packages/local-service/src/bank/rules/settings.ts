/*
 * Answers three small mutations on one business's records. The first two write straight to the
 * business and report no errors, while the letter goes through `answerMutation`, which turns a
 * `Refusal` into a user error.
 */
import type { Mutation } from '../api.generated';
import type { BankBusiness } from '../BankBusiness';
import { momentOf } from '../calendar';
import { addressOf } from '../documents';
import { answerMutation, Refusal } from './refusals';

export const settingsRules = (business: BankBusiness) =>
  ({
    updateMerchantAction: ({ input: { merchantAction } }) => {
      // `??=` keeps the earliest moment, so a later sign-in changes nothing; other actions are
      // accepted without effect.
      if (merchantAction === 'mobile_app_initial_sign_in')
        business.firstSignIn ??= momentOf(new Date());
      return { userErrors: [] };
    },

    upsertNotificationSetting: ({ input: { type, pushMobile, clientMutationId } }) => {
      business.notifications.set(type, pushMobile);
      return { clientMutationId, notificationSetting: { type, pushMobile }, userErrors: [] };
    },

    downloadAccountVerificationLetter: ({ input }) =>
      answerMutation(() => {
        // An unknown account gets the same refusal as one without a number.
        const account = business.ledger.account(input.bankAccountId);
        return account?.number
          ? { fileUrl: addressOf(business, `letters/${account.id}`) }
          : new Refusal('There is no letter for this account yet.', ['bankAccountId']);
      }),
  }) satisfies Partial<Mutation>;
