import { Notification, parseGid } from '#core/schema';
import { type DeepLink, deepLink, type Page, tabPage } from './deepLink';
import type { IncomingNotification } from './incomingNotification';

/** The screens that a notification opens, above the tab that they belong to. */
export function getValtrioNavigationStateFromNotificationType(
  type: string,
  { cardId, transactionGid, financialAccountId }: Partial<IncomingNotification>,
): DeepLink {
  return deepLink(...pages(type));

  function pages(kind: string): Page[] {
    switch (kind) {
      case Notification.CardPurchaseDeclinedSpendingLimit:
      case Notification.CardAtmWithdrawalDeclinedSpendingLimit:
        if (cardId) return [tabPage('Wallet'), { name: 'Card', params: { cardId } }];
        break;
      case Notification.CheckDepositActionRequired:
        if (transactionGid && financialAccountId)
          return [
            tabPage('Timeline'),
            {
              name: 'TransactionDetails',
              params: {
                transactionId: transactionGid,
                bankAccountId: parseGid(financialAccountId),
              },
            },
          ];
    }
    return [tabPage('Now')];
  }
}
