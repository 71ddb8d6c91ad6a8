import { Notification, parseGid } from '#core/schema';
import type { IncomingNotification } from './incomingNotification';

interface Page {
  name: string;
  params?: object;
  state?: { routes: { name: string }[] };
}

const main = (tab: string): Page => ({ name: 'Main', state: { routes: [{ name: tab }] } });

/** The screens that a notification leads to, with the tab below that they belong to. */
export function getValtrioNavigationStateFromNotificationType(
  type: string,
  { cardId, transactionGid, financialAccountId }: Partial<IncomingNotification>,
): { index: number; routes: Page[] } {
  const routes = pages(type);
  return { index: routes.length - 1, routes };

  function pages(kind: string): Page[] {
    switch (kind) {
      case Notification.CardPurchaseDeclinedSpendingLimit:
      case Notification.CardAtmWithdrawalDeclinedSpendingLimit:
        if (cardId) return [main('Wallet'), { name: 'Card', params: { cardId } }];
        break;
      case Notification.CheckDepositActionRequired:
        if (transactionGid && financialAccountId)
          return [
            main('Timeline'),
            {
              name: 'TransactionDetails',
              params: {
                transactionId: transactionGid,
                bankAccountId: parseGid(financialAccountId),
              },
            },
          ];
    }
    return [main('Now')];
  }
}
