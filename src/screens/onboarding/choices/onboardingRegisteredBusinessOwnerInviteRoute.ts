import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';
import { onboardingStep } from '../onboardingStep';

export const onboardingRegisteredBusinessOwnerInviteRoute = defineRoute()({
  ...onboardingStep,
  id: 'ledgora:onboarding-registered-business-owner-invite',
  name: 'OnboardingRegisteredBusinessOwnerInvite',
  component: lazyScreen(() =>
    import('./RegisteredBusinessOwnerInviteStep').then((m) => m.RegisteredBusinessOwnerInviteStep),
  ),
  path: 'onboarding/registered-business/owner-invite',
  title: { en: 'Owner invite' },
});
