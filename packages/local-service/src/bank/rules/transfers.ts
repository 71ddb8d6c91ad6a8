/*
 * Carries out transfers by checking a request completely and then recording it in the ledger. Each
 * mutation runs inside `once`, finds its accounts or payee, checks the restriction and then the
 * amount, and writes entries last. That order matters: `once` lets a refused request run again, so
 * nothing may be written before the last check. `findPayee` changes nothing itself; it hands back
 * what to record, what to charge and what to do afterwards.
 */
import { feeOf } from '../answers/recipients';
import type {
  CreateOriginatedTransferInput,
  MoneyInput,
  Mutation,
  TransferType,
} from '../api.generated';
import type { BankBusiness } from '../BankBusiness';
import { type Account, type Entry, link } from '../Ledger';
import { toCents } from '../money';
import { betweenAccounts, fetchedFrom, nameOf, sentTo, wiredTo, wireFee } from '../sorts';
import { missingPart } from './recipients';
import { once, Refusal, refuseIfRestricted } from './refusals';

const NO_ACCOUNT = 'This account can’t be used.';
/**
 * An account with a successor counts as closed. The type guard spares callers a separate check for
 * an unknown account.
 */
const isOpen = (account: Account | undefined): account is Account =>
  !!account && !account.successorId;

/** Why a sum can't be moved; nothing if it can. */
export function amountProblem(
  { ledger, limits }: BankBusiness,
  input: MoneyInput,
  {
    from,
    fee = 0,
    limit,
    former,
  }: { from?: Account; fee?: number; limit?: TransferType; former?: Entry },
) {
  // Zero is refused together with input that gives no number.
  const cents = toCents(input);
  if (!cents) return new Refusal('Enter an amount in dollars.', ['amount']);
  // The fee has to be covered as well: 100.00 with a fee of 15.00 needs a balance of 115.00, and
  // exactly that much is enough. Without `from` no balance is checked.
  if (from && cents + fee > ledger.balance([from.id]))
    return new Refusal('There isn’t enough money in this account.', ['amount']);
  for (const { type, period, ...most } of limits) {
    if (type !== limit) continue;
    // `null` means no cap. The sum may reach the limit exactly: with 900.00 used of 1,000.00,
    // another 100.00 passes and 100.01 doesn't. The count is compared with `>=`, because this
    // transfer would be one more: with 5 used of 5 it is refused.
    const used = ledger.used(type, period, former);
    if (most.cents !== null && used.cents + cents > most.cents)
      return new Refusal('This is more than your transfer limit.', ['amount']);
    if (most.count !== null && used.count >= most.count)
      return new Refusal('You’ve used all your transfers for now.');
  }
  return undefined;
}

/** Moving money: between the business's accounts, out of them and into them. */
export const transferRules = (business: BankBusiness) => {
  const { ledger } = business;

  // For a recipient, `payeeId` is the id of one of their payment methods, not of the recipient.
  // `undefined` means that the payee can't be paid, whether unknown, inactive or lacking part of a
  // wire address.
  function findPayee({ payeeType, payeeId, description }: CreateOriginatedTransferInput) {
    if (payeeType === 'external_account') {
      const account = business.externalAccounts.find(({ id }) => id === payeeId);
      if (account?.status !== 'active') return undefined;
      const { institution, lastDigits } = account;
      const transfer = { payeeLastDigits: lastDigits ?? undefined, description };
      return { sort: sentTo(institution, transfer), name: institution, fee: 0 };
    }
    for (const recipient of business.recipients) {
      const method = recipient.methods.find(({ id }) => id === payeeId);
      if (!method) continue;
      const transfer = { payeeLastDigits: method.accountNumber.slice(-4), description };
      // Handed back rather than run here, so that a transfer refused later leaves the last used
      // method as it was.
      const used = () => {
        recipient.lastUsedMethodId = method.id;
      };
      const { name } = recipient;
      const fee = feeOf(method);
      // ACH returns before the address is checked, since only the other kinds need one. It also
      // leaves `wire` unset, which later skips the check of the wire feature.
      if (method.kind === 'US_ACH') return { sort: sentTo(name, transfer), name, fee, used };
      if (missingPart(method.address)) return undefined;
      const wire = method.kind;
      return { sort: wiredTo(name, { ...transfer, method: wire }), name, fee, wire, used };
    }
    return undefined;
  }

  return {
    createIntraLedgoraTransfer: ({ input }) =>
      once(business, 'createIntraLedgoraTransfer', input.idempotencyKey, () => {
        const from = ledger.account(input.sourceBankAccountId);
        const to = ledger.account(input.destinationBankAccountId);
        if (!isOpen(from)) return new Refusal(NO_ACCOUNT, ['sourceBankAccountId']);
        if (!isOpen(to) || to === from)
          return new Refusal(NO_ACCOUNT, ['destinationBankAccountId']);
        // `??` stops at the first refusal, so a restricted business hears about that before its
        // amount is looked at. No `limit` is passed: the transfer limits are for money that leaves
        // or enters the bank.
        const problem =
          refuseIfRestricted(business) ?? amountProblem(business, input.amount, { from });
        if (problem) return problem;

        // `amountProblem` has already refused an empty amount, so the 0 just satisfies the type.
        const cents = toCents(input.amount) ?? 0;
        // `account` is where the entry is booked and `other` gives it its title. Moving 50.00 from
        // the primary account to Payroll books +50.00 as "From Main" on Payroll and -50.00 as "To
        // Payroll" on the primary account.
        const entry = (account: Account, other: Account, cents: number, way: 'To' | 'From') =>
          ledger.record({
            ...betweenAccounts('TRANSFER', other, input.description),
            accountId: account.id,
            cents,
            title: `${way} ${nameOf(other) ?? 'bank account'}`,
          });
        const arrived = entry(to, from, cents, 'From');
        const sent = entry(from, to, -cents, 'To');
        // Ties both halves together; the answer then names the sending half.
        link(sent, 'INTERNAL_TRANSFER', arrived, 'INTERNAL_TRANSFER');
        return { originatedTransfer: { id: sent.id } };
      }),

    createOriginatedTransfer: ({ input }) =>
      once(business, 'createOriginatedTransfer', input.idempotencyKey, () => {
        const from = ledger.account(input.bankAccountId);
        const payee = findPayee(input);
        if (!isOpen(from)) return new Refusal(NO_ACCOUNT, ['bankAccountId']);
        if (!payee) return new Refusal('This recipient can’t be paid.', ['payeeId']);
        const { fee, name, sort, used, wire } = payee;
        // The fee counts towards the balance but not towards the limit: a wire of 500.00 with a
        // fee of 15.00 needs 515.00 in the account and uses 500.00 of the limit.
        const problem =
          refuseIfRestricted(business, wire && 'WIRE_TRANSFER') ??
          amountProblem(business, input.amount, { from, fee, limit: 'outgoing' });
        if (problem) return problem;

        const sent = ledger.record({
          ...sort,
          accountId: from.id,
          cents: -(toCents(input.amount) ?? 0),
          title: name,
        });
        // The fee is an entry of its own, linked to the wire in both directions, so the wire keeps
        // the amount that the customer entered.
        if (fee > 0) {
          const charged = ledger.record({
            ...wireFee('OUTBOUND', wire),
            accountId: from.id,
            cents: -fee,
            title: 'Wire transfer fee',
          });
          link(sent, 'WIRE_TRANSFER_FEE', charged, 'WIRE_TRANSFER');
        }
        used?.();
        return { originatedTransfer: { id: sent.id } };
      }),

    createOriginatedInboundTransfer: ({ input }) =>
      once(business, 'createOriginatedInboundTransfer', input.idempotencyKey, () => {
        const source = business.externalAccounts.find(({ id }) => id === input.externalAccountId);
        const to = ledger.account(input.bankAccountId);
        // Has to come before the general status check, which would also catch this case but
        // without the code and the hint to reconnect.
        if (source?.status === 'reauthorization_needed')
          return new Refusal(
            `Connect your account at ${source.institution} again.`,
            ['externalAccountId'],
            'plaid_needs_reauth',
          );
        // Covers an unknown external account too, since its status is `undefined`.
        if (source?.status !== 'active') return new Refusal(NO_ACCOUNT, ['externalAccountId']);
        if (!isOpen(to)) return new Refusal(NO_ACCOUNT, ['bankAccountId']);
        if (!input.agreedToDebitMandate)
          return new Refusal('Agree to the debit first.', ['agreedToDebitMandate']);
        // No `from` is given, because the money comes out of an account at another bank, whose
        // balance these books don't hold.
        const problem =
          refuseIfRestricted(business, 'ACH_PULL_TRANSACTION') ??
          amountProblem(business, input.amount, { limit: 'incoming' });
        if (problem) return problem;

        const { id } = ledger.record({
          ...fetchedFrom(source.institution, {
            externalAccountId: source.id,
            payeeLastDigits: source.lastDigits ?? undefined,
            description: input.description,
          }),
          accountId: to.id,
          cents: toCents(input.amount) ?? 0,
          title: source.institution,
        });
        return {
          originatedInboundTransfer: {
            __typename: 'ACHInboundTransfer' as const,
            id,
            amount: input.amount,
            createdAt: new Date().toISOString(),
          },
        };
      }),
  } satisfies Partial<Mutation>;
};
