// The tools for requests that change something at the bank. `askBank` sends a mutation and reads its answer.
//
// | A press that                                 | takes                       | as in                         |
// | -------------------------------------------- | --------------------------- | ----------------------------- |
// | changes something                            | `submit` with `retryOnce`   | `smallForm.test.tsx`          |
// | moves money, or must never happen twice      | `pay` (idempotency key)     | `useCreateDraw.ts`            |
// | deletes something                            | `submit` with `askToDelete` | `useDeleteExternalAccount.ts` |
// | can be repeated before the bank has answered | `lastWriteWins`             | `useNotificationSettings.ts`  |
//
// `useSubmission` returns `submit` and `pay`, which ignore a second press. Beside them, where it matters:
// - `lookUp` checks what the bank has, before a failure is shown.
// - `useReloading` reloads a balance or a limit that an attempt may have used up.
// - `useUnreadResult` keeps a confirmation that replaces its form on the screen until it is closed.
// - `blockNavigation` keeps the screen open for anything else that the user has to read or wait for.
//
// Money that goes to another bank or comes from there, recipients, linked accounts and cards need two-step
// authentication first: `use2FA` of #identity.

export {
  askBank,
  askToDelete,
  type BankAnswer,
  type BankFailure,
  lookUp,
  type Outcome,
  reasonOf,
  retryOnce,
} from './askBank';
export {
  blockNavigation,
  blockNavigationWhile,
  isNavigationBlocked,
  onNavigationBlockChange,
  TIMEOUT_MS,
  whenNavigationUnblocked,
} from './blockNavigation';
export { lastWriteWins } from './lastWriteWins';
export { openPayments, type Payment } from './openPayments';
export { useUnreadResult } from './reading';
export { useReloading } from './useReloading';
export { endUserSession, watchUserSession } from './userSession';
export { useSubmission } from './useSubmission';
