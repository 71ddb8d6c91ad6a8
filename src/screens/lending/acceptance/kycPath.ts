/** Where the admin verifies the owner. The reference is encoded twice, as that page reads it. */
export const buildFundaraLineKycPath = (inquiryReference: string): string =>
  `fundara/profile-assessment/interview/fundara/${btoa(encodeURIComponent(inquiryReference))}`;
