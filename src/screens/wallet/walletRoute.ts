import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';

export const walletRoute = defineRoute()({
  id: 'ledgora:wallet',
  name: 'Wallet',
  component: lazyScreen(() => import('./WalletNavigator').then((m) => m.WalletNavigator)),
  navigationType: 'tab',
  path: 'wallet',
  title: { en: 'Wallet' },
  tabConfig: {
    order: 3,
    icon: 'wallet',
    activeIcon: 'wallet-filled',
    accessibilityLabelKey: 'TabBar.wallet',
  },
});
