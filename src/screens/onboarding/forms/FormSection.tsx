import { Box, Text, useTextScaleSettings } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import type { ReactNode } from 'react';
import { TextFieldLarge, type TextFieldProps } from '#components/text-field';
import { Address2Field } from './Address2Field';
import { DATE_OF_BIRTH_FORMAT } from './dateOfBirth';
import type { FieldId } from './onboardingConfig';
import { onboardingFieldStrings } from './strings';
import type { OnboardingForm } from './useOnboardingForm';

const name = { autoCapitalize: 'words', autoCorrect: false } as const;
const digits = (maxLength: number) => ({ keyboardType: 'number-pad', maxLength }) as const;

/** The keyboard, the capitals and the longest text of each field. */
const inputs = {
  firstName: name,
  lastName: name,
  dateOfBirth: digits(10),
  email: { keyboardType: 'email-address', autoCapitalize: 'none', autoCorrect: false },
  phoneNumber: { keyboardType: 'phone-pad' },
  jobTitle: name,
  equity: { keyboardType: 'decimal-pad', maxLength: 6, suffix: '%' },
  taxId: { keyboardType: 'number-pad' },
  address: { ...name, icon: 'search' },
  city: name,
  state: { autoCapitalize: 'characters', autoCorrect: false, maxLength: 2 },
  zipCode: digits(10),
  country: name,
  registeredBusinessName: name,
  businessAlias: name,
  ein: { keyboardType: 'number-pad' },
} satisfies Partial<Record<FieldId, Partial<TextFieldProps>>>;
type TypedField = keyof typeof inputs;

/** Each row has one field, or two side by side if the text size leaves room for them. */
export type FieldRows = readonly (readonly (TypedField | 'address2')[])[];

export const addressRows: FieldRows = [
  ['address'],
  ['address2'],
  ['city', 'state'],
  ['zipCode', 'country'],
];

export interface FormSectionProps {
  title: string;
  /** Shown beside the title. */
  accessory?: ReactNode;
  form: OnboardingForm;
  rows: FieldRows;
  /** Returns the error message of a field, if it has an error. */
  errorOf: (id: FieldId) => string | undefined;
  helperTexts?: Partial<Record<FieldId, string>>;
  /** The prefix of the tracking names of the section's buttons. */
  trackingPrefix: string;
}

/** Shows those of the fields that the form has. Without any, the whole section is hidden. */
export function FormSection({
  title,
  accessory,
  form,
  rows,
  errorOf,
  helperTexts = {},
  trackingPrefix,
}: FormSectionProps) {
  const [i18n] = useI18n(onboardingFieldStrings);
  const { isAccessibleFontScale } = useTextScaleSettings();
  const shown = rows.map((row) => row.filter(form.hasField)).filter((row) => row.length > 0);
  if (shown.length === 0) return null;

  const fieldOf = (id: TypedField | 'address2') => {
    const value = form.formData[id] ?? '';
    const onChange = (text: string) => form.handleFieldChange(id, text);
    if (id === 'address2')
      return (
        <Address2Field
          value={value}
          onChange={onChange}
          trackingName={`${trackingPrefix}AddApartmentButton`}
        />
      );
    return (
      <TextFieldLarge
        {...inputs[id]}
        label={i18n.translate(id, { dateFormat: DATE_OF_BIRTH_FORMAT })}
        helperText={
          // Large text would cut off the end of the label, which explains the date format.
          id === 'dateOfBirth' && isAccessibleFontScale ? DATE_OF_BIRTH_FORMAT : helperTexts[id]
        }
        value={value}
        onChange={onChange}
        error={errorOf(id)}
        onBlur={() => form.handleFieldBlur(id)}
      />
    );
  };

  return (
    <Box gap="300">
      <SectionTitle title={title}>{accessory}</SectionTitle>
      {shown.map((row) => (
        <Box key={row[0]} flexDirection={isAccessibleFontScale ? 'column' : 'row'} gap="300">
          {row.map((id) => (
            <Box key={id} flex={isAccessibleFontScale ? undefined : 1}>
              {fieldOf(id)}
            </Box>
          ))}
        </Box>
      ))}
    </Box>
  );
}

export const SectionTitle = ({ title, children }: { title: string; children?: ReactNode }) => (
  <Box flexDirection="row" flexWrap="wrap" alignItems="center" gap="200">
    <Text variant="body+" accessibilityRole="header">
      {title}
    </Text>
    {children}
  </Box>
);
