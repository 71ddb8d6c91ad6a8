import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';
import { onboardingStep } from '../onboardingStep';

export const onboardingReviewRoute = defineRoute()({
  ...onboardingStep,
  id: 'ledgora:onboarding-review',
  name: 'OnboardingReview',
  component: lazyScreen(() =>
    import('./OnboardingReviewScreen').then((m) => m.OnboardingReviewScreen),
  ),
  path: 'onboarding/review',
  title: { en: 'Review' },
});
