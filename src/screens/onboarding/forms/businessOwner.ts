import type { OnboardingFormData } from './fieldValidation';

/** A person who owns a large part of the business. */
export interface BusinessOwner {
  id: string;
  name: string;
}

/** An owner with a local id, since nothing is sent to the bank yet. */
export function createLocalBusinessOwner({
  firstName = '',
  lastName = '',
}: OnboardingFormData): BusinessOwner {
  const name = `${firstName.trim()} ${lastName.trim()}`;
  return { name, id: `${name.toLowerCase().replaceAll(' ', '-')}-${Date.now()}` };
}
