import type { Controls } from '../../controls';
import type { Person } from '../../people';
import type { Business, TransferLimit } from '../api.generated';
import type { BankBusiness } from '../BankBusiness';
import { dayOf, momentOf } from '../calendar';
import { dollars } from '../money';
import { toAccount, toExternalAccount } from './accounts';
import { toCardHolder } from './cards';
import { toNowFeed } from './nowFeed';
import { toCredentials, toRecipient } from './recipients';
import { toTransactionPage } from './transactions';

const toLimits = ({ ledger, limits }: BankBusiness): TransferLimit[] =>
  limits.map(({ type, period, cents, count }) => {
    const used = ledger.used(type, period);
    return {
      transferType: type,
      period,
      amount: cents === null ? null : dollars(cents),
      remainingAmount: cents === null ? null : dollars(Math.max(cents - used.cents, 0)),
      count,
      remainingCount: count === null ? null : Math.max(count - used.count, 0),
    };
  });

/** A business as the bank's API shows it to its people. */
export function toBusiness(business: BankBusiness, person: Person, controls: Controls): Business {
  const { ledger, recipients, restriction, withheld } = business;

  return {
    id: business.id,
    publicUuid: business.publicUuid,
    ownerId: String(business.storeId),
    ownerType: 'shop',
    name: business.name,
    profileName: business.name,
    commerceConnections: business.connections,
    statusForProduct: controls.onboarding === 'notStarted' ? 'initial' : controls.onboarding,
    riskRestrictions: ({ status }) =>
      restriction && (!status || status.includes(restriction))
        ? [{ id: '1', status: restriction, remediationKind: 'IDV_CHALLENGE' }]
        : [],
    features: ({ codes }) =>
      codes?.map((code) => ({ code, status: withheld.has(code) ? 'disabled' : 'enabled' })) ?? [],
    merchantActionProgress: { mobileAppInitialSignIn: business.firstSignIn },
    notificationSettings: [...business.notifications].map(([type, pushMobile]) => ({
      type,
      pushMobile,
    })),
    transferLimits: () => toLimits(business),
    cardsDisabled: business.cardsDisabled,
    willBeDeactivatedAtDueToInactivity: business.deactivatedFrom && dayOf(business.deactivatedFrom),
    // Rates are set once a day.
    currentApyRate: {
      apyRate: business.apyRate,
      accurateAsOf: momentOf(new Date(dayOf(new Date()))),
    },
    aggregateBankAccountsBalance: () => ({ available: dollars(ledger.balance()) }),
    bankAccount({ id }) {
      const account = ledger.account(id);
      return account ? toAccount(business, account) : null;
    },
    bankAccounts: ({ includePredecessors }) =>
      (includePredecessors ? ledger.accounts : ledger.openAccounts).map((account) =>
        toAccount(business, account),
      ),
    externalAccounts: () => business.externalAccounts.map(toExternalAccount),
    transferRecipients: () => recipients.map(toRecipient),
    transferRecipient({ id }) {
      const recipient = recipients.find((known) => known.id === id);
      return recipient ? toRecipient(recipient) : null;
    },
    sensitiveDeliveryMethodCredentials({ transferDeliveryMethodId }) {
      const method = recipients
        .flatMap(({ methods }) => methods)
        .find(({ id }) => id === transferDeliveryMethodId);
      return method ? toCredentials(method) : null;
    },
    transactionFeedV3: (asked) => toTransactionPage(business, ledger.entries, asked),
    balanceGraph: ({ accountIds, startDate, endDate }) => ({
      points: ledger
        .history(accountIds ?? undefined, startDate, endDate)
        .map(({ day, cents }) => ({ date: day, availableBalance: dollars(cents) })),
    }),
    userCardHolder: () => toCardHolder(business),
    validateCardLast4: ({ cardId, last4 }) =>
      business.cards.some((card) => card.id === cardId && card.last4 === last4),
    nowFeed: () => toNowFeed(business, person, controls),
  };
}
