/*
 * Takes in check deposits, from the upload of the photos to the booking in the ledger. A client
 * asks for an upload link, sends the file, finalizes it, and then names both photos in a deposit.
 * A new deposit and the correction of an old one pass the same checks and the same booking step;
 * they differ in whether a former entry is handed along. Nothing is booked unless the checks find
 * no problem.
 */
import { toCheckDeposit } from '../answers/transactions';
import type { CreateCheckDepositInput, Mutation } from '../api.generated';
import type { BankBusiness } from '../BankBusiness';
import type { Files } from '../files';
import { newId } from '../ids';
import type { Check, Entry } from '../Ledger';
import { toCents } from '../money';
import { checkDeposit } from '../sorts';
import { workdaysFrom } from '../workdays';
import { answerMutation, once, Refusal, refuseIfRestricted } from './refusals';
import { amountProblem } from './transfers';

/** Paper checks, added by their photos. */
export const checkDepositRules = (business: BankBusiness, files: Files) => {
  const { ledger } = business;

  // Returns the first problem, or undefined. The account and the photos come before the
  // restriction and the amount. The former entry goes to the amount check, so that it can take the
  // earlier booking into account.
  function problemWith(input: CreateCheckDepositInput, former?: Entry) {
    const { bankAccountId, frontImageId, backImageId, amount } = input;
    const account = ledger.openAccounts.find(({ id }) => id === bankAccountId);
    if (!account) return new Refusal('This account can’t be used.', ['bankAccountId']);
    // Photos are looked up for this business, so the id of another one's file doesn't count.
    if (!files.find(frontImageId, business))
      return new Refusal('Take a photo of the front.', ['frontImageId']);
    if (!files.find(backImageId, business))
      return new Refusal('Take a photo of the back.', ['backImageId']);
    return (
      refuseIfRestricted(business, 'CHECK_DEPOSITS') ??
      amountProblem(business, amount, { limit: 'check_deposit', former })
    );
  }

  /** Books a check, or takes better photos of one that is in the books already. */
  function add(input: CreateCheckDepositInput, id: string, former?: Entry) {
    const { bankAccountId, frontImageId, backImageId, description } = input;
    // A corrected check starts over as PROCESSING, and so can't be corrected again while it stays
    // in that state.
    const check: Check = { id, status: 'PROCESSING', description, frontImageId, backImageId };
    // The account, amount and title come after the spread and would win over facts of the same
    // name. The 0 is only a fallback, as the amount was checked before.
    const facts = {
      ...checkDeposit(check),
      accountId: bankAccountId,
      cents: toCents(input.amount) ?? 0,
      title: description,
    };
    // The entry stays the same one: the app may show it, or hold its id.
    const entry = former ? Object.assign(former, facts) : ledger.record(facts);
    // Set on both paths, so a corrected check is counted from today, not from its first deposit.
    entry.settles = workdaysFrom(new Date(), checkDeposit(check).settlesIn ?? 0);
    return { checkDeposit: toCheckDeposit(business, entry, check) };
  }

  return {
    createFileUploadLink: ({ input }) =>
      answerMutation(() => {
        // Exactly 20,000,000 bytes still pass. This is the size the client announces, before any
        // byte is sent.
        if (input.byteSize > 20_000_000)
          return new Refusal('This file is too large.', ['byteSize']);
        const { signedId, headers } = files.expect(input, business);
        const signedUrl = `https://banking.ledgora.localhost/uploads/${signedId}`;
        return { fileUploadLink: { signedId, signedUrl, headers } };
      }),

    finalizeFileUpload: ({ input }) =>
      answerMutation(() => {
        const signedId = files.finalize(input.signedId, business);
        return signedId
          ? { uploadedFile: { signedId } }
          : new Refusal('This file hasn’t arrived.', ['signedId']);
      }),

    createCheckDeposit: ({ input }) =>
      once(
        business,
        'createCheckDeposit',
        input.idempotencyKey,
        () => problemWith(input) ?? add(input, newId()),
      ),

    updateCheckDeposit: ({ input }) =>
      once(business, 'updateCheckDeposit', input.idempotencyKey, () => {
        const { checkDepositId: id } = input;
        // Only a check that waits for the customer can be corrected; one in any other state gets
        // the same refusal as an unknown id.
        const former = ledger.entries.find(
          ({ details }) =>
            details?.kind === 'check' &&
            details.check.id === id &&
            details.check.status === 'REQUIRES_USER_ACTION',
        );
        if (!former) return new Refusal('This check can’t be changed anymore.', ['checkDepositId']);
        // The check keeps its id, where a new deposit would get a fresh one.
        return problemWith(input, former) ?? add(input, id, former);
      }),
  } satisfies Partial<Mutation>;
};
