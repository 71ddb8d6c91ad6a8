import type { DrawDestination, ToravelAccount, Tranche } from '../api.generated';
import type { BankBusiness, Credit, Draw } from '../BankBusiness';
import { dayOf, momentOf } from '../calendar';
import { addressOf } from '../documents';
import type { Account } from '../Ledger';
import { dollars } from '../money';

const owed = ({ failure, repaid, funded, cents, repaidCents }: Draw) =>
  failure || repaid || !funded ? 0 : cents - repaidCents;
const pending = ({ failure, funded, cents }: Draw) => (failure || funded ? 0 : cents);
const sumOf = (draws: readonly Draw[], part: (draw: Draw) => number) =>
  draws.reduce((sum, draw) => sum + part(draw), 0);

/** What can still be drawn, in cents. */
export const availableCredit = ({ status, limitCents, draws }: Credit) =>
  status === 'active' ? limitCents - sumOf(draws, owed) - sumOf(draws, pending) : 0;

export function toTranche(draw: Draw): Tranche {
  const isOpen = !draw.repaid && !draw.failure;
  const shared = {
    id: draw.id,
    name: draw.name,
    status: draw.repaid ? ('PAID' as const) : ('UNPAID' as const),
    repaymentStatus: !isOpen
      ? null
      : draw.repaysFrom <= new Date()
        ? ('REPAYING' as const)
        : ('UPCOMING' as const),
    startDate: dayOf(draw.requested),
    accrualStartDate: dayOf(draw.repaysFrom),
    outstandingBalance: dollars(owed(draw)),
    pendingBalance: dollars(pending(draw)),
    payInFull: dollars(owed(draw) && owed(draw) + draw.interestCents),
    interestAccrued: dollars(isOpen ? draw.interestCents : 0),
    totalInterestCharged: dollars(draw.interestCents),
    repaidAt: draw.repaid && momentOf(draw.repaid),
  };
  if (draw.isCardSpend) return { __typename: 'CardSpendTranche', ...shared };
  return {
    __typename: 'CashTranche',
    ...shared,
    drawAmount: dollars(draw.cents),
    fundedAt: draw.funded && momentOf(draw.funded),
    failureReason: draw.failure,
  };
}

export function toCredit(business: BankBusiness, credit: Credit): ToravelAccount {
  const { draws, price } = credit;
  const outstanding = sumOf(draws, owed);
  const interest = sumOf(draws, (draw) => (owed(draw) > 0 ? draw.interestCents : 0));
  return {
    id: credit.id,
    status: credit.status,
    acceptanceDate: credit.acceptedAt && dayOf(credit.acceptedAt),
    countryCode: 'US',
    lendingPartners: { loan: 'WebBank' },
    limit: dollars(credit.limitCents),
    availableBalance: () => dollars(availableCredit(credit)),
    outstandingBalance: dollars(outstanding),
    outstandingBalanceIfPaidNow: dollars(outstanding + interest),
    pendingBalance: dollars(sumOf(draws, pending)),
    price: { apr: price && { currentRate: price.rate, monthlyCurrentRate: price.monthlyRate } },
    remittanceRate: { current: price?.remittanceRate, min: '0.10', max: '0.25' },
    kycRequirements: credit.identityChecks.map(({ status, reference }) => ({
      status,
      inquirerReferenceId: reference ?? null,
    })),
    agreementDetails: price && {
      createdAt: momentOf(credit.acceptedAt ?? new Date()),
      pdfUrl: addressOf(business, `agreements/${credit.id}`),
      title: 'Fundara Line agreement',
    },
    tranches({ first, after, statuses }) {
      const found = draws
        .map(toTranche)
        .filter(({ status }) => !statuses || statuses.some((asked) => asked === status));
      const start = after ? found.findIndex(({ id }) => id === after) + 1 : 0;
      const nodes = found.slice(start, start + (first ?? 10));
      const last = nodes.at(-1)?.id;
      return {
        nodes,
        pageInfo: {
          hasNextPage: start + nodes.length < found.length,
          endCursor: typeof last === 'string' ? last : null,
        },
      };
    },
  };
}

export const takesDraws = ({ primary, takesDraws }: Account) => takesDraws ?? !!primary;

export const toDrawDestinations = ({ ledger }: BankBusiness): DrawDestination[] =>
  ledger.openAccounts
    .filter(({ number }) => number)
    .map((account) => ({
      id: account.id,
      accountName: account.nickname ?? 'Main',
      bankAccountIdentifier: account.number?.slice(-4),
      availableForDrawRequests: takesDraws(account),
      isLedgora: true,
    }));
