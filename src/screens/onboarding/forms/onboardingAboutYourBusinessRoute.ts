/*
 * Describes the route to `AboutYourBusinessScreen`, imported dynamically. The shared
 * `onboardingStep` settings are spread first, so the values written below them win.
 */
import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';
import { type BusinessType, onboardingStep } from '../onboardingStep';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      /**
       * Required here, unlike in routes with partial parameters: whoever navigates has to pass the
       * business type.
       */
      OnboardingAboutYourBusiness: { businessType: BusinessType };
    }
  }
}

export const onboardingAboutYourBusinessRoute = defineRoute()({
  ...onboardingStep,
  id: 'ledgora:onboarding-about-your-business',
  name: 'OnboardingAboutYourBusiness',
  component: lazyScreen(() =>
    import('./AboutYourBusinessScreen').then((m) => m.AboutYourBusinessScreen),
  ),
  path: 'onboarding/about-your-business',
  title: { en: 'About your business' },
});
