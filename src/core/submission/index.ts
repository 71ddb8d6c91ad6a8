import { onSignOut } from '#core/account';
import { openPayments } from './openPayments';
import { abandonSending } from './sending';

onSignOut({
  tags: ['useResetAccount', 'forgetOpenPayments'],
  message: 'Exception forgetting open payments',
  run() {
    abandonSending();
    return openPayments.forgetAll();
  },
});

export const tidyOpenPayments = () => openPayments.tidy();
export type { Payment } from './openPayments';
export { isSubmitting, onSubmittingChange } from './sending';
export { type Outcome, type Submission, useSubmission } from './useSubmission';
