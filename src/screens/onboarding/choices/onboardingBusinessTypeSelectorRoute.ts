import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';
import { onboardingStep } from '../onboardingStep';

export const onboardingBusinessTypeSelectorRoute = defineRoute()({
  ...onboardingStep,
  id: 'ledgora:onboarding-business-type-selector',
  name: 'OnboardingBusinessTypeSelector',
  component: lazyScreen(() =>
    import('./BusinessTypeSelectorStep').then((m) => m.BusinessTypeSelectorStep),
  ),
  path: 'onboarding/business-type',
  title: { en: 'Business type' },
});
