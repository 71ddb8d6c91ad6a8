import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';

export const fundaraWithdrawRoute = defineRoute()({
  id: 'ledgora:fundara-withdraw',
  name: 'FundaraWithdraw',
  component: lazyScreen(() =>
    import('./FundaraWithdrawSheetScreen').then((m) => m.FundaraWithdrawSheetScreen),
  ),
  navigationType: 'modal',
  presentationStyle: 'transparentModal',
  path: 'fundara/withdraw',
  linkable: false,
  title: { en: 'Draw' },
});
