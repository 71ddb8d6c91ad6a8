import { onSignOut } from '#core/account';
import { openPayments } from './openPayments';
import { abandonSending } from './sending';

onSignOut({
  tags: ['useResetAccount', 'abandonSending'],
  message: 'Exception abandoning what is being sent',
  run: abandonSending,
});

export const tidyOpenPayments = () => openPayments.tidy();
export {
  askBank,
  askToDelete,
  askTwice,
  type BankAnswer,
  type BankFailure,
  lookUp,
  type Outcome,
  reasonOf,
} from './askBank';
export type { Lookup } from './FormPayments';
export { type LastWish, wishFor } from './lastWish';
export type { Payment } from './openPayments';
export {
  holdUp,
  isSubmitting,
  nothingIsSent,
  onSubmittingChange,
  useUnreadResult,
} from './sending';
export { useReloading } from './useReloading';
export { type Submission, useSubmission } from './useSubmission';
