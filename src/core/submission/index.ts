// The tools for what changes something at the bank. `askBank` sends the mutation and reads its answer.
//
// | A press that                                | takes                       | as in                         |
// | ------------------------------------------- | --------------------------- | ----------------------------- |
// | changes something                           | `submit` with `askTwice`    | `smallForm.test.tsx`          |
// | moves money, or must never happen twice     | `pay`                       | `useCreateDraw.ts`            |
// | deletes something                           | `submit` with `askToDelete` | `useDeleteExternalAccount.ts` |
// | may be pressed anew before the answer comes | `wishFor`                   | `useNotificationSettings.ts`  |
//
// `useSubmission` gives `submit` and `pay`. Beside them, where it matters:
// - `lookUp` reads what the bank has, before anybody hears that something failed.
// - `useReloading` loads a balance or a limit again that an attempt may have used up.
// - `useUnreadResult` keeps a confirmation that takes the place of its form until it is closed.
// - `holdUp` keeps the page for anything else that has to be read or waited for first.
//
// Two-step authentication comes first, by `use2FA` of #identity, for money that goes to another bank or
// comes from there, and for recipients, linked accounts and cards. Nothing else here needs it.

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
export { holdUp, holdUpFor, isHeldUp, nothingHoldsUp, onHoldUpChange, PATIENCE_MS } from './holdUp';
export { type LastWish, wishFor } from './lastWish';
export { openPayments, type Payment } from './openPayments';
export { endPresence, watchPresence } from './presence';
export { useUnreadResult } from './reading';
export { useReloading } from './useReloading';
export { type Submission, useSubmission } from './useSubmission';
