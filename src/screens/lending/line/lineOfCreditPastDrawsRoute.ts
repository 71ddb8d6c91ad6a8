import { lazyScreen } from '#components/lazy-screen';
import { BetaFlagName } from '#core/flags';
import { defineRoute } from '#core/navigation';
import type { LineOfCreditAccount, LineOfCreditTranche } from './lineOfCreditAccount';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      LineOfCreditPastDraws: {
        draws: LineOfCreditTranche[];
        lendingPartners: LineOfCreditAccount['lendingPartners'];
      };
    }
  }
}

export const lineOfCreditPastDrawsRoute = defineRoute()({
  id: 'ledgora:line-of-credit-past-draws',
  name: 'LineOfCreditPastDraws',
  component: lazyScreen(() =>
    import('./LineOfCreditPastDrawsScreen').then((m) => m.LineOfCreditPastDrawsScreen),
  ),
  navigationType: 'screen',
  path: 'fundara/past-draws',
  linkable: false,
  title: { en: 'Past draws' },
  eligibility: { flags: [BetaFlagName.FundaraLineRollout] },
});
