import { onSignOut } from '#core/account';
import { openPayments } from './openPayments';
import { abandonSending } from './sending';

onSignOut({
  tags: ['useResetAccount', 'abandonSending'],
  message: 'Exception abandoning what is being sent',
  run: abandonSending,
});

export const tidyOpenPayments = () => openPayments.tidy();
export { askBank, type BankAnswer, type BankFailure, type Outcome } from './askBank';
export type { Payment } from './openPayments';
export { isSubmitting, onSubmittingChange, useUnreadResult } from './sending';
export { type Submission, useSubmission } from './useSubmission';
