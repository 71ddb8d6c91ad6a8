import { isAtLeastAge, isOlderThanAge, parseDateOfBirth } from './dateOfBirth';
import type { FieldId, FieldRequirement, FieldValidation } from './onboardingConfig';

/** What is wrong with a field, with the values that its message needs. */
export interface FieldFailure {
  errorCode: string;
  interpolation?: Record<string, string | number>;
}

/** By field id; a field that isn't there is empty. */
export type OnboardingFormData = Partial<Record<FieldId, string>>;

function failureOf(validation: FieldValidation, value: string): FieldFailure | undefined {
  const isBlank = !value.trim();
  if (validation.type === 'required') return isBlank ? { errorCode: 'required' } : undefined;
  // Whether a field may stay empty is for the rule above to say.
  if (isBlank) return undefined;

  switch (validation.type) {
    case 'dateOfBirth': {
      const { minimumAge, maximumAge } = validation.params;
      const birth = parseDateOfBirth(value);
      if (!birth) return { errorCode: 'invalidDate' };
      if (!isAtLeastAge(birth, minimumAge))
        return { errorCode: 'minimumAge', interpolation: { minimumAge } };
      if (isOlderThanAge(birth, maximumAge)) {
        const maxAgeYear = new Date().getFullYear() - maximumAge;
        return { errorCode: 'maximumAge', interpolation: { maxAgeYear } };
      }
      return undefined;
    }
    case 'phoneNumber': {
      const { jurisdiction } = validation.params;
      const isComplete = /^1?[0-9]{10}$/.test(value.replace(/[^0-9]/g, ''));
      return isComplete
        ? undefined
        : { errorCode: 'invalidPhoneNumber', interpolation: { jurisdiction } };
    }
    case 'regex': {
      const { pattern, errorTranslationKey } = validation.params;
      return new RegExp(pattern).test(value) ? undefined : { errorCode: errorTranslationKey };
    }
  }
}

/** The first thing that is wrong with a field; nothing when it is as it should be. */
export function validateFieldRequirement(
  { validations = [] }: FieldRequirement,
  value = '',
): FieldFailure | undefined {
  for (const validation of validations) {
    const failure = failureOf(validation, value);
    if (failure) return failure;
  }
  return undefined;
}
