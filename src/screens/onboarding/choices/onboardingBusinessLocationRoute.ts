import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';
import { onboardingStep } from '../onboardingStep';

export const onboardingBusinessLocationRoute = defineRoute()({
  ...onboardingStep,
  id: 'ledgora:onboarding-business-location',
  name: 'OnboardingBusinessLocation',
  component: lazyScreen(() =>
    import('./BusinessLocationSheetScreen').then((m) => m.BusinessLocationSheetScreen),
  ),
  path: 'onboarding/business-location',
  title: { en: 'Business location' },
  navigationType: 'modal',
  presentationStyle: 'formSheet',
});
