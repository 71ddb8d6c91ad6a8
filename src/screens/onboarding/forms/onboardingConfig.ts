/*
 * Decides which fields each form has and which rules they follow. `rules` holds the rules once per
 * field, `screen` turns a list of ids into requirements, and `ONBOARDING_CONFIGS` lists the
 * screens for each business type. A lookup starts from a complete context, which
 * `resolveOnboardingConfigContext` builds from partial route parameters.
 * `validateFieldRequirement` then applies the rules, while `FormSection` takes the layout from its
 * own rows and only asks whether a field exists.
 */
import type { BusinessType } from '../onboardingStep';

/**
 * Both limits are inclusive: the 18th birthday itself is accepted, and so is the 120th; a date
 * fails from the day after that.
 */
export const MINIMUM_ACCOUNT_HOLDER_AGE = 18;
export const MAXIMUM_ACCOUNT_HOLDER_AGE = 120;

/**
 * A new kind of rule needs its own case in `failureOf`, since a kind without one reports no error.
 */
export type FieldValidation =
  | { type: 'required' }
  | { type: 'dateOfBirth'; params: { minimumAge: number; maximumAge: number } }
  | { type: 'phoneNumber'; params: { jurisdiction: string } }
  | {
      type: 'regex';
      params: {
        /**
         * Tested without flags and without trimming the value, so it needs its own anchors and a
         * trailing space counts.
         */
        pattern: string;
        /** The error code of a text that doesn't match. */
        errorTranslationKey: string;
      };
    };

export interface FieldRequirement {
  id: FieldId;
  /** The first rule that fails determines the error. A field without rules may be empty. */
  validations?: readonly FieldValidation[];
}

export interface OnboardingScreenConfig {
  fields: readonly FieldRequirement[];
}

export type OnboardingScreenId =
  'aboutYou' | 'aboutYourBusiness' | 'businessOfferings' | 'addBusinessOwner';

/** Determines which fields the forms have. */
export interface OnboardingConfigContext {
  product: string;
  jurisdiction: string;
  businessType: BusinessType;
}

export interface OnboardingConfig extends OnboardingConfigContext {
  screens: Partial<Record<OnboardingScreenId, OnboardingScreenConfig>>;
}

/**
 * Has to stand in a field's list if the field may not be blank, because the other rules let blank
 * values pass.
 */
const required: FieldValidation = { type: 'required' };
const dateOfBirth: FieldValidation = {
  type: 'dateOfBirth',
  params: { minimumAge: MINIMUM_ACCOUNT_HOLDER_AGE, maximumAge: MAXIMUM_ACCOUNT_HOLDER_AGE },
};
/**
 * The jurisdiction only fills in the error message; the check itself accepts ten digits, or eleven
 * that start with 1.
 */
const phoneNumber: FieldValidation = { type: 'phoneNumber', params: { jurisdiction: 'US' } };
const email: FieldValidation = {
  type: 'regex',
  params: { pattern: '^$|^[^\\s@<>]+@[^\\s@<>]+\\.[^\\s@<>]+$', errorTranslationKey: 'invalid' },
};

/** The rules of each field, the same in all forms. */
const rules = {
  firstName: [required],
  lastName: [required],
  dateOfBirth: [required, dateOfBirth],
  email: [required, email],
  phoneNumber: [required, phoneNumber],
  jobTitle: [required],
  equity: [required],
  taxId: [required],
  address: [required],
  address2: undefined,
  city: [required],
  state: [required],
  zipCode: [required],
  country: [required],
  registeredBusinessName: [required],
  businessAlias: undefined,
  ein: [required],
  websiteUrl: undefined,
  category: [required],
  subcategory: [required],
  description: undefined,
} satisfies Record<string, readonly FieldValidation[] | undefined>;
/**
 * Derived from the keys of `rules`, so a field without rules still needs an entry with undefined
 * to be a valid id.
 */
export type FieldId = keyof typeof rules;

/**
 * Leaves `validations` out for a field without rules, such as `address2`.
 */
const screen = (...ids: FieldId[]): OnboardingScreenConfig => ({
  fields: ids.map((id) => (rules[id] ? { id, validations: rules[id] } : { id })),
});

const address = ['address', 'address2', 'city', 'state', 'zipCode', 'country'] as const;
const person = ['firstName', 'lastName', 'dateOfBirth', 'email', 'phoneNumber'] as const;
const businessOfferings = screen('websiteUrl', 'category', 'subcategory', 'description');
const inTheUS = { product: 'ledgora', jurisdiction: 'US' };

/**
 * The first match is used, so each combination of product, jurisdiction and business type should
 * appear once.
 */
const ONBOARDING_CONFIGS: readonly OnboardingConfig[] = [
  {
    ...inTheUS,
    businessType: 'soleProprietor',
    screens: {
      aboutYou: screen(...person, ...address, 'taxId'),
      aboutYourBusiness: screen('registeredBusinessName', 'ein', 'phoneNumber', ...address),
      businessOfferings,
    },
  },
  {
    ...inTheUS,
    businessType: 'registeredBusiness',
    screens: {
      aboutYou: screen(...person, 'jobTitle', ...address, 'taxId'),
      aboutYourBusiness: screen(
        'registeredBusinessName',
        'businessAlias',
        'ein',
        'phoneNumber',
        ...address,
      ),
      businessOfferings,
      addBusinessOwner: screen(
        'firstName',
        'lastName',
        'dateOfBirth',
        'phoneNumber',
        'email',
        ...address,
        'taxId',
        'jobTitle',
        'equity',
      ),
    },
  },
  {
    ...inTheUS,
    businessType: 'nonprofit',
    screens: {
      aboutYou: screen(...person, 'jobTitle', ...address, 'taxId'),
      aboutYourBusiness: screen('registeredBusinessName', 'ein', 'phoneNumber', ...address),
      businessOfferings,
    },
  },
];

/** Parameters that the route leaves out default to a sole proprietor in the United States. */
export const resolveOnboardingConfigContext = (
  params?: Partial<OnboardingConfigContext>,
): OnboardingConfigContext => ({
  product: params?.product ?? inTheUS.product,
  jurisdiction: params?.jurisdiction ?? inTheUS.jurisdiction,
  businessType: params?.businessType ?? 'soleProprietor',
});

export function getOnboardingConfig({
  product,
  jurisdiction,
  businessType,
}: OnboardingConfigContext): OnboardingConfig {
  const config = ONBOARDING_CONFIGS.find(
    (one) =>
      one.product === product &&
      one.jurisdiction === jurisdiction &&
      one.businessType === businessType,
  );
  // An unknown combination throws instead of showing an empty form.
  if (!config)
    throw new Error(`Missing onboarding config for ${product}/${jurisdiction}/${businessType}`);
  return config;
}

/**
 * A known business type without this screen gives no fields: `addBusinessOwner` has some only for
 * a registered business.
 */
export const getOnboardingScreenConfig = (
  context: OnboardingConfigContext,
  screenId: OnboardingScreenId,
): OnboardingScreenConfig => getOnboardingConfig(context).screens[screenId] ?? { fields: [] };
