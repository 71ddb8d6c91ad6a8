/*
 * Holds the English texts of the onboarding forms, one group shared by all and one for each
 * screen. In the shared group the keys are part of the logic: `FormSection` translates a field's
 * id to get its label, and `errors` is arranged by field id and then by error code. Renaming a
 * field or a code therefore means renaming its key here. Names in braces are placeholders, filled
 * with values such as the `interpolation` of a `FieldFailure`.
 */
import { defineStrings } from '@ledgora/i18n';

/** The texts that the forms share: sections, fields and error messages. */
export const onboardingFieldStrings = defineStrings('AboutYouScreenContent_19mrpoy', {
  basicsSection: 'The basics',
  homeAddressSection: 'Home address',
  taxIdSection: 'Tax ID',
  firstName: 'First name',
  lastName: 'Last name',
  dateOfBirth: 'Date of birth ({dateFormat})',
  email: 'Email',
  phoneNumber: 'Phone number',
  jobTitle: 'Job title',
  equity: 'Equity',
  taxId: 'SSN or ITIN',
  address: 'Address',
  address2: 'Apartment, unit, suite, etc.',
  addApartment: 'Add apartment, unit, suite, etc.',
  city: 'City',
  state: 'State',
  zipCode: 'Zip code',
  country: 'Country',
  registeredBusinessName: 'Registered business name',
  businessAlias: 'Alias of your business (DBA)',
  ein: 'EIN',
  errors: {
    firstName: { required: 'Enter your first name' },
    lastName: { required: 'Enter your last name' },
    dateOfBirth: {
      required: 'Enter your date of birth',
      invalidDate: 'Enter a valid date of birth',
      minimumAge: 'You need to be {minimumAge} to open an account',
      maximumAge: 'Date of birth needs to be after {maxAgeYear}',
    },
    email: { required: 'Enter your email', invalid: 'Enter a valid email' },
    phoneNumber: {
      required: 'Enter a phone number',
      invalidPhoneNumber: 'Enter a valid {jurisdiction} phone number',
    },
    jobTitle: { required: 'Enter your job title' },
    taxId: { required: 'Enter your SSN or ITIN' },
    address: { required: 'Enter your address' },
    city: { required: 'Enter your city' },
    state: { required: 'Enter your state' },
    zipCode: { required: 'Enter your zip code' },
    country: { required: 'Enter your country' },
    registeredBusinessName: { required: 'Enter your registered business name' },
    ein: { required: 'Enter your EIN' },
  },
});

/**
 * Labels of the typed fields are missing here because `FormSection` takes them from
 * `onboardingFieldStrings`.
 */
export const aboutYouStrings = defineStrings('AboutYouScreen_168fvoo', {
  title: 'About you',
  taxIdHelperText: 'Stored securely for verification and tax reporting',
  jobTitleSection: 'Your role',
});

/**
 * The same holds for this group: it adds titles, section names and a helper text, but no field
 * labels.
 */
export const aboutYourBusinessStrings = defineStrings('AboutYourBusinessScreen_gpoio5', {
  title: 'About your business',
  nonprofitTitle: 'About your organization',
  registrationSection: 'How you’re registered',
  businessAliasHelperText: 'Used for your profile name and statements',
  businessAddressSection: 'Business address',
  sameAsHome: 'Same as home',
});

/**
 * Has its own labels for the URL, category and subcategory, since `FormSection` has no inputs for
 * those fields and the shared group no texts. The character count joins two numbers: 12 and 200
 * give "12/200".
 */
export const businessOfferingsStrings = defineStrings('BusinessOfferingsScreen_h6sdc8', {
  title: 'Tell us what your business offers',
  nonprofitTitle: 'Tell us about your nonprofit',
  websiteSection: 'Website',
  noWebsite: 'No website',
  url: 'URL',
  urlHelperText: 'A website, store, or social profile where customers can find you',
  industrySection: 'Industry',
  category: 'Category',
  subcategory: 'Subcategory',
  descriptionSection: 'Description',
  descriptionPlaceholder: 'Describe your products or services',
  descriptionCharacterCount: '{enteredCharacters}/{maxCharacters}',
});

/**
 * The 25% threshold is written out in both the title and the certification, so the two have to
 * change together.
 */
export const businessOwnersStrings = defineStrings('BusinessOwnersScreen_1o36drc', {
  title: 'Add anyone that owns 25% or more',
  certification:
    'By continuing, I certify that all individuals who own 25% or more of this business have been added',
  ownerName: 'Olivia Harbor',
  ownerRelationship: 'You',
  addOwner: 'Add an owner',
  ownerActions: 'More options for {ownerName}',
  deleteOwner: 'Delete',
  legalNotice: "This is required by law. Adding someone here doesn't give them account access.",
});

/**
 * `errors` is arranged by error code alone, and its codes are those of a date of birth, worded for
 * another person. The age 18 is part of the text, so a new `MINIMUM_ACCOUNT_HOLDER_AGE` has to be
 * repeated here. `useDiscardDialog` reads the nested dialog texts by dotted keys such as
 * `discardDialog.title`.
 */
export const addBusinessOwnerStrings = defineStrings('AddBusinessOwnerSheetScreen_h2u87r', {
  title: 'Add an owner',
  close: 'Close add owner',
  next: 'Next',
  discardDialog: {
    title: "Leave before you're done?",
    body: 'Any details entered will be lost',
    keepGoing: 'Keep going',
    exitAndDiscard: 'Exit and discard',
  },
  outsideUs: 'Outside the US',
  roleSection: 'Their role',
  errors: {
    required: 'Enter their date of birth',
    invalidDate: 'Enter a valid date of birth',
    minimumAge: 'They need to be at least 18',
    maximumAge: 'Date of birth needs to be after {maxAgeYear}',
  },
});
