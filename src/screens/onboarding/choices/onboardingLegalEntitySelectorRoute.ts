import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';
import { onboardingStep } from '../onboardingStep';

export const onboardingLegalEntitySelectorRoute = defineRoute()({
  ...onboardingStep,
  id: 'ledgora:onboarding-legal-entity-selector',
  name: 'OnboardingLegalEntitySelector',
  component: lazyScreen(() =>
    import('./LegalEntitySelectorScreen').then((m) => m.LegalEntitySelectorScreen),
  ),
  path: 'onboarding/legal-entity-selector',
  title: { en: 'Legal entity selector' },
});
