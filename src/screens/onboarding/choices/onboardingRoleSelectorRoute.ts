import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';
import { type BusinessType, onboardingStep } from '../onboardingStep';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      OnboardingRoleSelector: { businessType: Exclude<BusinessType, 'soleProprietor'> };
    }
  }
}

export const onboardingRoleSelectorRoute = defineRoute()({
  ...onboardingStep,
  id: 'ledgora:onboarding-role-selector',
  name: 'OnboardingRoleSelector',
  component: lazyScreen(() => import('./RoleSelectorStep').then((m) => m.RoleSelectorStep)),
  path: 'onboarding/role',
  title: { en: 'Business role' },
});
