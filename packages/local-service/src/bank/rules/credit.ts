/*
 * Lets a business accept its credit offer and draw money from the line. Accepting turns a proposal
 * into an active line, which a draw then requires. Both look at the identity checks, but a draw is
 * stricter. The terms sent with a draw must match those of the line, so that nobody borrows on
 * terms that are out of date.
 */
import { availableCredit, takesDraws, toCredit, toTranche } from '../answers/credit';
import type { Mutation } from '../api.generated';
import type { BankBusiness, Draw } from '../BankBusiness';
import { daysFromNow } from '../calendar';
import { newId } from '../ids';
import { toCents } from '../money';
import { answerMutation, once, Refusal } from './refusals';

/** Borrowing, by the business's line of credit. */
export const creditRules = (business: BankBusiness) => {
  const { credit, ledger } = business;
  // True if each identity check has one of the given statuses, and also if there are no checks at
  // all. Without a line of credit it is undefined, which counts as no.
  const isKnown = (...statuses: string[]) =>
    credit?.identityChecks.every(({ status }) => statuses.includes(status));

  return {
    activateAccount: () =>
      answerMutation(() => {
        if (credit?.status !== 'proposal') return new Refusal('There is no offer to accept.');
        // An offer can be accepted while the identity check is pending; drawing has to wait.
        if (!isKnown('passed', 'pending')) return new Refusal('Verify your identity first.');
        credit.status = 'active';
        credit.acceptedAt = new Date();
        return { toravelAccount: toCredit(business, credit) };
      }),

    createDrawRequest: ({ input }) =>
      once(business, 'createDrawRequest', input.idempotencyKey, () => {
        if (credit?.status !== 'active' || !credit.price || !isKnown('passed'))
          return new Refusal('You can’t draw money right now.');
        const { rate, remittanceRate } = credit.price;
        // Compared as numbers, since the same rate can be written in different ways: "0.10" equals
        // "0.1".
        if (Number(input.apr) !== Number(rate))
          return new Refusal('This isn’t the rate of your line of credit.', ['apr']);
        if (Number(input.remittanceRate) !== Number(remittanceRate))
          return new Refusal('This isn’t how your line of credit is repaid.', ['remittanceRate']);
        const destination = ledger.openAccounts.find(({ id }) => id === input.destinationId);
        if (!destination || !takesDraws(destination))
          return new Refusal('This account can’t receive a draw.', ['destinationId']);
        const cents = toCents(input.amount);
        // Catches an amount that can't be read as well as zero.
        if (!cents) return new Refusal('Enter an amount in dollars.', ['amount']);
        // Drawing exactly what is available is allowed.
        if (cents > availableCredit(credit))
          return new Refusal('This is more than you can draw.', ['amount']);
        // Nothing is repaid at first, and repayment starts 30 days from now.
        const draw: Draw = {
          id: `gid://vendrix/Tranche/${newId()}`,
          name: input.name,
          cents,
          requested: new Date(),
          destinationId: destination.id,
          repaysFrom: daysFromNow(30),
          repaidCents: 0,
          interestCents: 0,
        };
        // Put in front, so the newest draw comes first.
        credit.draws.unshift(draw);
        return { tranche: toTranche(draw) };
      }),
  } satisfies Partial<Mutation>;
};
