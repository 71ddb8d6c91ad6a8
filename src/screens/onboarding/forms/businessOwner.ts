import type { OnboardingFormData } from './fieldValidation';

/** Somebody who owns a large part of the business. */
export interface BusinessOwner {
  id: string;
  name: string;
}

/** An owner as the phone knows them: nothing is sent yet. */
export function createLocalBusinessOwner({
  firstName = '',
  lastName = '',
}: OnboardingFormData): BusinessOwner {
  const name = `${firstName.trim()} ${lastName.trim()}`;
  return { name, id: `${name.toLowerCase().replaceAll(' ', '-')}-${Date.now()}` };
}
