/*
 * Describes the sheet for adding an owner, combining the shared step settings with those of
 * `halfSheet`.
 */
import { lazyScreen } from '#components/lazy-screen';
import { defineRoute, halfSheet } from '#core/navigation';
import { onboardingStep } from '../onboardingStep';

export const onboardingAddBusinessOwnerRoute = defineRoute()({
  ...onboardingStep,
  id: 'ledgora:onboarding-add-business-owner',
  name: 'OnboardingAddBusinessOwner',
  component: lazyScreen(() =>
    import('./AddBusinessOwnerSheetScreen').then((m) => m.AddBusinessOwnerSheetScreen),
  ),
  path: 'onboarding/business-owners/add',
  title: { en: 'Add an owner' },
  ...halfSheet,
  // Has to follow the `halfSheet` spread, which would otherwise replace it. The sheet's own
  // options are kept except for the detents.
  options: (theme) => ({ ...halfSheet.options(theme), sheetAllowedDetents: [0.9, 1] }),
});
