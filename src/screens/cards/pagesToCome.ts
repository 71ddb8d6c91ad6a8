import type { OrderCardMutation } from '#api';
import type { Address, CardKind, CardStatus, CardWalletType, CurrencyCode } from '#core/schema';

type CreatedCard = NonNullable<NonNullable<OrderCardMutation['createCard']>['card']>;
type Money = { amount: string; currencyCode: CurrencyCode };

/** Opening a page that doesn't exist yet leaves the app where it is; its name moves to its own route. */
declare global {
  namespace ReactNavigation {
    interface RootParamList {
      ActivateCard: { cardId: string; refetchOnSuccess?: boolean };
      ActivateCardSheet: { cardId: string };
      AddToWalletSheet: {
        card: {
          id: string;
          last4: string;
          kind: CardKind;
          status: CardStatus;
          brand: string;
          holderName: string;
          account: {
            nickname?: string | null;
            primary: boolean;
            successor?: { nickname?: string | null; primary: boolean } | null;
          };
        };
        wallet: {
          walletType: CardWalletType;
          eligible: boolean;
          primaryAccountIdentifier: string | null;
        };
      };
      Card: { cardId: string };
      CardDetails: { cardId: string };
      Cards: undefined;
      OrderCard: {
        cardHolderId: string;
        cardHolderName: string;
        bankAccountId: string;
        shippingAddress?: Address;
        refetchOnSuccess?: boolean;
        debugCurrentState?: string;
      };
      PendingCardDeactivation: { deactivationDate: string };
      ResetPin: { cardId: string };
      SpendLimitsSheet: { dailyAtmWithdrawalLimit: Money; remainingDailyAtmWithdrawal: Money };
    }
    interface RouteResults {
      ActivateCard: { action: 'activated' };
      ActivateCardSheet: { action: 'activate' };
      AddToWalletSheet: { success: true };
      OrderCard:
        | { action: 'update'; card: Extract<CreatedCard, { id: string }> }
        | { action: 'complete' };
    }
  }
}
