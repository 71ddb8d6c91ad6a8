import { lazyScreen } from '#components/lazy-screen';
import { BetaFlagName } from '#core/flags';
import { defineRoute } from '#core/navigation';

export const fundaraOfferRoute = defineRoute()({
  id: 'ledgora:fundara-offer',
  name: 'FundaraOffer',
  component: lazyScreen(() =>
    import('./FundaraOnboardingScreen').then((m) => m.FundaraOnboardingScreen),
  ),
  navigationType: 'screen',
  path: 'fundara-offer',
  linkable: true,
  title: { en: 'Fundara offer' },
  eligibility: { flags: [BetaFlagName.FundaraLineRollout] },
});
