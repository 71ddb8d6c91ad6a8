/*
 * Describes the route to `BusinessOwnersScreen`, imported dynamically. The screen can be opened
 * without parameters or with one owner.
 */
import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';
import { onboardingStep } from '../onboardingStep';
import type { BusinessOwner } from './businessOwner';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      /**
       * Holds a single owner, not the list, and just the `id` and `name` that make up a
       * `BusinessOwner`.
       */
      OnboardingBusinessOwners: { addedOwner: BusinessOwner } | undefined;
    }
  }
}

export const onboardingBusinessOwnersRoute = defineRoute()({
  ...onboardingStep,
  id: 'ledgora:onboarding-business-owners',
  name: 'OnboardingBusinessOwners',
  component: lazyScreen(() => import('./BusinessOwnersScreen').then((m) => m.BusinessOwnersScreen)),
  path: 'onboarding/business-owners',
  title: { en: 'Business owners' },
});
