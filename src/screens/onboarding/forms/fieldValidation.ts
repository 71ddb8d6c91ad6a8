import { isAtLeastAge, isOlderThanAge, parseDateOfBirth } from './dateOfBirth';
import type { FieldId, FieldRequirement, FieldValidation } from './onboardingConfig';

/** The error of a field, with the values for its message. */
export interface FieldFailure {
  errorCode: string;
  interpolation?: Record<string, string | number>;
}

/** The values by field id. A missing field counts as empty. */
export type OnboardingFormData = Partial<Record<FieldId, string>>;

function failureOf(validation: FieldValidation, value: string): FieldFailure | undefined {
  const isBlank = !value.trim();
  if (validation.type === 'required') return isBlank ? { errorCode: 'required' } : undefined;
  // Only the `required` rule decides whether a field may be empty.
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

/** The first error of a field; undefined when it is valid. */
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
