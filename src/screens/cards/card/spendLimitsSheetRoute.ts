import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';
import type { CurrencyCode } from '#core/schema';

type Money = { amount: string; currencyCode: CurrencyCode };

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      SpendLimitsSheet: { dailyAtmWithdrawalLimit: Money; remainingDailyAtmWithdrawal: Money };
    }
  }
}

export const spendLimitsSheetRoute = defineRoute()({
  id: 'ledgora:spend-limits-sheet',
  name: 'SpendLimitsSheet',
  component: lazyScreen(() =>
    import('./SpendLimitsSheetScreen').then((m) => m.SpendLimitsSheetScreen),
  ),
  navigationType: 'modal',
  presentationStyle: 'formSheet',
  path: 'card/spend-limits',
  linkable: false,
  title: { en: 'Spend limits' },
});
