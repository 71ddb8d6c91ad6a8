import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      Account: { bankAccountId: string };
    }
  }
}

export const accountRoute = defineRoute()({
  id: 'ledgora:account',
  name: 'Account',
  component: lazyScreen(() => import('./AccountScreen').then((m) => m.AccountScreen)),
  navigationType: 'screen',
  path: 'accounts/:bankAccountId',
  params: [{ name: 'bankAccountId', type: 'id', description: 'The account to show' }],
  title: { en: 'Account' },
});
