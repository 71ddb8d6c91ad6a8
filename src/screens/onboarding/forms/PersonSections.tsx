/*
 * Renders two `FormSection`s that get the same form, error lookup and helper texts and differ only
 * in title and rows; a section is hidden when the form has none of its fields.
 */
import { useI18n } from '@ledgora/i18n';
import { addressRows, FormSection, type FormSectionProps } from './FormSection';
import { onboardingFieldStrings } from './strings';

/** The fields for a person's name, date of birth and address. */
export function PersonSections(section: Omit<FormSectionProps, 'title' | 'rows'>) {
  const [i18n] = useI18n(onboardingFieldStrings);
  return (
    <>
      <FormSection
        {...section}
        title={i18n.translate('basicsSection')}
        rows={[['firstName', 'lastName'], ['dateOfBirth'], ['phoneNumber'], ['email']]}
      />
      <FormSection {...section} title={i18n.translate('homeAddressSection')} rows={addressRows} />
    </>
  );
}
