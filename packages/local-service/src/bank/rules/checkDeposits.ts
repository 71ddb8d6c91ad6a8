import type { CreateCheckDepositInput, Mutation } from '../api.generated';
import type { BankBusiness } from '../BankBusiness';
import type { Files } from '../files';
import { newId } from '../ids';
import { toCents } from '../money';
import { checkDeposit } from '../sorts';
import { once, Refusal, settle } from './refusals';
import { amountProblem } from './transfers';

/** Paper checks, added by their photos. */
export const checkDepositRules = (business: BankBusiness, files: Files) => {
  const { ledger } = business;

  function problemWith({
    bankAccountId,
    frontImageId,
    backImageId,
    ...input
  }: CreateCheckDepositInput) {
    const account = ledger.openAccounts.find(({ id }) => id === bankAccountId);
    if (!account) return new Refusal('This account can’t be used.', ['bankAccountId']);
    if (!files.find(frontImageId))
      return new Refusal('Take a photo of the front.', ['frontImageId']);
    if (!files.find(backImageId)) return new Refusal('Take a photo of the back.', ['backImageId']);
    return amountProblem(business, input.amount, { limit: 'check_deposit' });
  }

  function deposit(input: CreateCheckDepositInput, id: string) {
    const { bankAccountId, frontImageId, backImageId, description } = input;
    ledger.record({
      ...checkDeposit({ id, status: 'PROCESSING', description, frontImageId, backImageId }),
      accountId: bankAccountId,
      cents: toCents(input.amount) ?? 0,
      title: description,
    });
    return {
      checkDeposit: {
        id,
        status: 'PROCESSING' as const,
        amount: input.amount,
        createdAt: new Date().toISOString(),
      },
    };
  }

  return {
    createFileUploadLink: ({ input }) =>
      settle(() => {
        if (input.byteSize > 20_000_000)
          return new Refusal('This file is too large.', ['byteSize']);
        const { signedId, headers } = files.expect(input);
        const signedUrl = `https://banking.ledgora.localhost/uploads/${signedId}`;
        return { fileUploadLink: { signedId, signedUrl, headers } };
      }),

    finalizeFileUpload: ({ input: { signedId } }) =>
      settle(() =>
        files.finalize(signedId)
          ? { uploadedFile: { signedId } }
          : new Refusal('This file hasn’t arrived.', ['signedId']),
      ),

    createCheckDeposit: ({ input }) =>
      once(business, input.idempotencyKey, () => problemWith(input) ?? deposit(input, newId())),

    updateCheckDeposit: ({ input }) =>
      once(business, input.idempotencyKey, () => {
        const index = ledger.entries.findIndex(
          ({ details }) => details?.kind === 'check' && details.check.id === input.checkDepositId,
        );
        const details = ledger.entries[index]?.details;
        if (details?.kind !== 'check' || details.check.status !== 'REQUIRES_USER_ACTION')
          return new Refusal('This check can’t be changed anymore.', ['checkDepositId']);
        const problem = problemWith(input);
        if (problem) return problem;
        ledger.entries.splice(index, 1);
        return deposit(input, input.checkDepositId);
      }),
  } satisfies Partial<Mutation>;
};
