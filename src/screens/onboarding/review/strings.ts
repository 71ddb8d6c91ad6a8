import { defineStrings } from '@ledgora/i18n';

export const onboardingReviewStrings = defineStrings('OnboardingReviewScreen_8ub83i', {
  title: 'Review',
  businessSection: 'Business',
  ownersSection: 'Owners',
  descriptionBlockTitle: 'Description',
  editBusiness: 'Edit business details',
  editDescription: 'Edit business description',
  editOwner: 'Edit owner details',
  addressLabel: 'Address: ',
  phoneLabel: 'Phone: ',
  categoryLabel: 'Category: ',
  websiteLabel: 'Website: ',
  descriptionLabel: 'Description: ',
  dateOfBirthLabel: 'Date of birth: ',
  taxIdLabel: 'SSN/ITIN: ',
  terms:
    'By submitting, you agree to the {ledgoraTerms}, {stripeConnectedAccountAgreement}, and {stripeTreasuryTerms}.',
  ledgoraTerms: 'Vendrix Ledgora Terms',
  stripeConnectedAccountAgreement: 'Stripe Connected Account Agreement',
  stripeTreasuryTerms: 'Stripe Treasury Terms',
  submit: 'Submit',
});
