/** The admin page that verifies the owner. It expects the reference encoded twice. */
export const buildFundaraLineKycPath = (inquiryReference: string): string =>
  `fundara/profile-assessment/interview/fundara/${btoa(encodeURIComponent(inquiryReference))}`;
