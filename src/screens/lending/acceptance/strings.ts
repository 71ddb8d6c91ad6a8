import { defineStrings } from '@ledgora/i18n';

export const offerStrings = defineStrings('FundaraOfferScreen_tmzvj0', {
  FundaraOfferScreen: {
    title: 'Fundara offer',
    back: 'Back',
    amountLabel: 'Apply for up to',
    apply: 'Apply',
    noCreditChecks: 'No credit checks or personal guarantees',
    unavailableTitle: 'Offer unavailable',
    unavailableBody: 'We couldn’t load your Fundara offer right now. Please try again later.',
    unavailableToast: 'We couldn’t load your Fundara offer. Please try again later.',
    requiredActionMissingToast: 'We couldn’t continue your Fundara application. Please try again.',
    stepActionFailedToast: 'We couldn’t update your Fundara application. Please try again.',
    submittedToast: 'Your Fundara application has been submitted.',
    kycFailedToast: 'We were unable to verify your business.',
    kycStatusTitle: 'We’re checking your verification',
    kycStatusBody:
      'This can take a moment. Check again to continue once your verification is complete.',
    checkKycStatus: 'Check status',
    loading: 'Loading offer',
  },
});

export const offerDetailsStrings = defineStrings('OfferTermsSummary_yfh4s0', {
  OfferTermsSummary: {
    repayWith: 'Repay with',
    borrowingCost: 'Borrowing cost',
    repaymentRateRange: '{min}–{max} of daily sales',
    monthlyBorrowingCost: '{rate} / month',
  },
  KeyFeaturesCard: {
    title: 'Key features',
    featureContinuousAccess: 'Continuously access funds up to your limit',
    featureRepayDaily: 'Repay over time through daily sales',
    featureUnlockMore: 'Unlock more funding as your store grows',
  },
  OfferDisclosures: {
    webBank: 'In the {countryCode}, Vendrix Fundara funding is issued by {loanPartner}.',
    approval:
      'Your offer may change weekly and approval is not guaranteed. Once approved, your limit and pricing are subject to change based on your store’s performance.',
  },
});

export const termsStrings = defineStrings('FundaraLineTerms_18q0szk', {
  FundaraLineTerms: {
    title: 'Terms',
    back: 'Back',
    summaryTitle: 'Summary of terms',
    dynamicFundingDescription:
      'You’re applying for a Fundara Account that allows you to request funding up to your credit limit. Funding is not guaranteed and each request is subject to approval. Your credit limit and borrowing cost are dynamic and can change over time.',
    repaymentDescription:
      'Each withdrawal must be repaid within 18 months. You may repay faster based on your sales volume and chosen repayment rate.',
    businessUseDescription:
      'By applying, you confirm you’ll use the account only for business purposes.',
    agreementPrompt: 'Read your full ',
    agreementLink: 'Fundara Account Agreement',
    agreementLinkLabel: 'Read your full Fundara Account Agreement',
    footerConfirmation:
      'By selecting "Agree and submit" you confirm that you have read and agree to the terms above.',
    submitButton: 'Agree and submit',
  },
});

export const kycStrings = defineStrings('FundaraLineKycScreen_1ansjf1', {
  webviewTitle: 'Verify your identity',
  title: 'Set up Fundara',
  description: 'Verify your identity to finish setting up Fundara.',
  errorDescription: "We couldn't load the Fundara identity verification flow right now.",
  completeDescription: 'Identity verification is already complete for Fundara.',
  cta: 'Verify your identity',
});
