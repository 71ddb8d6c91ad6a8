/*
 * Describes the route to `AboutYouScreen`, which is imported dynamically. Its parameters may be
 * partial or absent, the shape that `resolveOnboardingConfigContext` completes with defaults.
 */
import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';
import { onboardingStep } from '../onboardingStep';
import type { OnboardingConfigContext } from './onboardingConfig';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      /**
       * The key has to equal the route's `name` for the parameter types to apply.
       */
      OnboardingAboutYou: Partial<OnboardingConfigContext> | undefined;
    }
  }
}

export const onboardingAboutYouRoute = defineRoute()({
  ...onboardingStep,
  id: 'ledgora:onboarding-about-you',
  name: 'OnboardingAboutYou',
  component: lazyScreen(() => import('./AboutYouScreen').then((m) => m.AboutYouScreen)),
  path: 'onboarding/about-you',
  title: { en: 'About you' },
});
