import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';
import type { CardKind, CardStatus, CardWalletType } from '#core/schema';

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
    }
    interface RouteResults {
      AddToWalletSheet: { success: true };
    }
  }
}

export const addToWalletSheetRoute = defineRoute()({
  id: 'ledgora:add-to-wallet-sheet',
  name: 'AddToWalletSheet',
  component: lazyScreen(() =>
    import('./AddToWalletBottomSheetScreen').then((m) => m.AddToWalletBottomSheetScreen),
  ),
  navigationType: 'modal',
  presentationStyle: 'formSheet',
  path: 'card/add-to-wallet',
  linkable: false,
  title: { en: 'Add to Wallet' },
});
