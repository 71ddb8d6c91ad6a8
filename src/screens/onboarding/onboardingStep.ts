import { ONBOARDING_ENABLED_FLAG } from '#core/flags';

export type BusinessType = 'soleProprietor' | 'registeredBusiness' | 'nonprofit';

/** The options that the routes of all steps share. */
export const onboardingStep = {
  navigationType: 'screen',
  linkable: false,
  eligibility: { deviceFlags: [ONBOARDING_ENABLED_FLAG] },
} as const;
