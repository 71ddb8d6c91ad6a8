import { ONBOARDING_ENABLED_FLAG } from '#core/flags';

export type BusinessType = 'soleProprietor' | 'registeredBusiness' | 'nonprofit';

/** What the routes of all steps have in common. */
export const onboardingStep = {
  navigationType: 'screen',
  linkable: false,
  eligibility: { deviceFlags: [ONBOARDING_ENABLED_FLAG] },
} as const;
