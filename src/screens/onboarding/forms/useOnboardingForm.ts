import { useI18n } from '@ledgora/i18n';
import { useFields } from '#components/fields';
import { formatDateOfBirth } from './dateOfBirth';
import {
  type FieldFailure,
  type OnboardingFormData,
  validateFieldRequirement,
} from './fieldValidation';
import type { FieldId, OnboardingScreenConfig } from './onboardingConfig';
import { onboardingFieldStrings } from './strings';

export type FieldErrors = Partial<Record<FieldId, string>>;

/** Nine characters, however the copied text groups them: "900-70-0001". */
const formatTaxNumber = (text: string) => text.replace(/[^0-9a-z]/gi, '').slice(0, 9);

/** Formats a field's text while the user types or pastes. */
const formats: Partial<Record<FieldId, (text: string) => string>> = {
  dateOfBirth: formatDateOfBirth,
  taxId: formatTaxNumber,
  ein: formatTaxNumber,
};

/**
 * The values of one screen's form. They are lost when the screen closes: nothing is stored or sent.
 */
export function useOnboardingForm({ fields }: OnboardingScreenConfig) {
  const form = useFields<OnboardingFormData, FieldFailure>({}, (formData) =>
    Object.fromEntries(
      fields.map((field) => [field.id, validateFieldRequirement(field, formData[field.id])]),
    ),
  );
  return {
    formData: form.values,
    hasField: (id: FieldId) => fields.some((field) => field.id === id),
    canContinue: !form.isInvalid,
    failureOf: form.errorOf,
    handleFieldChange: (id: FieldId, text: string) =>
      form.change({ [id]: formats[id]?.(text) ?? text }),
    handleFieldBlur: (id: FieldId) => form.setErrors({ [id]: true }),
  };
}
export type OnboardingForm = ReturnType<typeof useOnboardingForm>;

/** The error messages for users who enter their own data. */
export function useFieldErrors(form: OnboardingForm) {
  const [i18n] = useI18n(onboardingFieldStrings);
  return (id: FieldId) => {
    const failure = form.failureOf(id);
    return (
      failure &&
      i18n.translate(`errors.${id}.${failure.errorCode}` as string, failure.interpolation)
    );
  };
}
