import type { CardKind, CardStatus, CardWalletType, CurrencyCode } from '#core/schema';

type Money = { amount: string; currencyCode: CurrencyCode };

/** Opening a page that doesn't exist yet leaves the app where it is; its name moves to its own route. */
declare global {
  namespace ReactNavigation {
    interface RootParamList {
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
      Cards: undefined;
      PendingCardDeactivation: { deactivationDate: string };
      SpendLimitsSheet: { dailyAtmWithdrawalLimit: Money; remainingDailyAtmWithdrawal: Money };
    }
    interface RouteResults {
      AddToWalletSheet: { success: true };
    }
  }
}
