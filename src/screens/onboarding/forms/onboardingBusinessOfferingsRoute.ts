/*
 * Describes the route to `BusinessOfferingsScreen`, which is imported dynamically, and adds its
 * parameters to React Navigation's global list.
 */
import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';
import { onboardingStep } from '../onboardingStep';
import type { OnboardingConfigContext } from './onboardingConfig';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      /**
       * Each part of the context may be missing, as may the whole object;
       * `resolveOnboardingConfigContext` accepts both and fills the gaps.
       */
      OnboardingBusinessOfferings: Partial<OnboardingConfigContext> | undefined;
    }
  }
}

export const onboardingBusinessOfferingsRoute = defineRoute()({
  ...onboardingStep,
  id: 'ledgora:onboarding-business-offerings',
  name: 'OnboardingBusinessOfferings',
  component: lazyScreen(() =>
    import('./BusinessOfferingsScreen').then((m) => m.BusinessOfferingsScreen),
  ),
  path: 'onboarding/business-offerings',
  title: { en: 'Tell us what your business offers' },
});
