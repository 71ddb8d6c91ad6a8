import { useI18n } from '@ledgora/i18n';
import { useState } from 'react';
import { formatDateOfBirth } from './dateOfBirth';
import {
  type FieldFailure,
  type OnboardingFormData,
  validateFieldRequirement,
} from './fieldValidation';
import type { FieldId, OnboardingScreenConfig } from './onboardingConfig';
import { onboardingFieldStrings } from './strings';

export type FieldErrors = Partial<Record<FieldId, string>>;

/** Nine characters, however they were grouped where they were copied from: "900-70-0001". */
const formatTaxNumber = (text: string) => text.replace(/[^0-9a-z]/gi, '').slice(0, 9);

/** What becomes of a text while it is typed or pasted. */
const formats: Partial<Record<FieldId, (text: string) => string>> = {
  dateOfBirth: formatDateOfBirth,
  taxId: formatTaxNumber,
  ein: formatTaxNumber,
};

/** What is typed into the fields of one screen. It is gone with the screen: nothing is stored or sent. */
export function useOnboardingForm({ fields }: OnboardingScreenConfig) {
  const [formData, setFormData] = useState<OnboardingFormData>({});
  const [left, setLeft] = useState<Partial<Record<FieldId, true>>>({});

  const failures: Partial<Record<FieldId, FieldFailure>> = {};
  for (const field of fields) {
    const failure = validateFieldRequirement(field, formData[field.id]);
    if (failure) failures[field.id] = failure;
  }

  return {
    formData,
    hasField: (id: FieldId) => fields.some((field) => field.id === id),
    canContinue: Object.keys(failures).length === 0,
    /** Nobody is told of a mistake before they have left the field. */
    failureOf: (id: FieldId) => (left[id] ? failures[id] : undefined),
    handleFieldChange: (id: FieldId, text: string) =>
      setFormData((before) => ({ ...before, [id]: formats[id]?.(text) ?? text })),
    handleFieldBlur: (id: FieldId) => setLeft((before) => ({ ...before, [id]: true })),
  };
}
export type OnboardingForm = ReturnType<typeof useOnboardingForm>;

/** The messages to people who fill in what concerns themselves. */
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
