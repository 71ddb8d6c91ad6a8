import { lazyScreen } from '#components/lazy-screen';
import { BetaFlagName } from '#core/flags';
import { defineRoute } from '#core/navigation';

export const fundaraLineRoute = defineRoute()({
  id: 'ledgora:fundara-line',
  name: 'FundaraLine',
  component: lazyScreen(() => import('./FundaraLineScreen').then((m) => m.FundaraLineScreen)),
  navigationType: 'screen',
  path: 'fundara-line',
  linkable: false,
  title: { en: 'Fundara' },
  eligibility: { flags: [BetaFlagName.FundaraLineRollout] },
});
