import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';
import { onboardingStep } from '../onboardingStep';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      OnboardingRegisteredBusinessOwnershipSelector: { businessType: 'registeredBusiness' };
    }
  }
}

export const onboardingRegisteredBusinessOwnershipSelectorRoute = defineRoute()({
  ...onboardingStep,
  id: 'ledgora:onboarding-registered-business-ownership-selector',
  name: 'OnboardingRegisteredBusinessOwnershipSelector',
  component: lazyScreen(() =>
    import('./RegisteredBusinessOwnershipSelectorStep').then(
      (m) => m.RegisteredBusinessOwnershipSelectorStep,
    ),
  ),
  path: 'onboarding/registered-business/ownership',
  title: { en: 'Business ownership' },
});
