import { accountGid } from '../answers/transactions';
import type { BankBusiness } from '../BankBusiness';
import { type Check, type Entry, type Ledger, link, statusOf } from '../Ledger';
import { checkReversal } from '../sorts';
import type { Tell } from '.';

interface Deposit {
  entry: Entry;
  check: Check;
}

const depositsOf = ({ entries }: Ledger): Deposit[] =>
  entries.flatMap((entry) =>
    entry.details?.kind === 'check' ? { entry, check: entry.details.check } : [],
  );
/** Whether the bank still has to decide about a deposit. */
const undecided = ({ entry, check }: Deposit) =>
  check.status === 'PROCESSING' && statusOf(entry) === 'PENDING';

export function clearChecks({ ledger }: BankBusiness) {
  const deposits = depositsOf(ledger).filter(undecided);
  for (const { entry, check } of deposits) {
    entry.settles = new Date();
    check.status = 'SUCCEEDED';
  }
  return deposits.length;
}

export function askForNewPhotos({ ledger }: BankBusiness, tell: Tell) {
  const deposits = depositsOf(ledger).filter(undecided);
  for (const { entry, check } of deposits) {
    check.status = 'REQUIRES_USER_ACTION';
    check.error = { part: 'frontImage', code: 'CHECK_IMAGE_UNREADABLE' };
    tell(
      'check_deposit_action_required',
      { title: 'Take new photos', body: `We couldn’t read the check from ${entry.title}.` },
      { transactionGid: entry.gid, financialAccountId: accountGid(entry.accountId) },
    );
  }
  return deposits.length;
}

export function refuseChecks({ ledger }: BankBusiness) {
  const deposits = depositsOf(ledger).filter(
    (deposit) => undecided(deposit) || deposit.check.status === 'REQUIRES_USER_ACTION',
  );
  for (const { entry, check } of deposits) {
    entry.ended = 'FAILED';
    check.failureReason = check.status === 'PROCESSING' ? 'NOT_ACCEPTED' : 'ABANDONED';
    check.status = 'FAILED';
    check.error = undefined;
  }
  return deposits.length;
}

/** The payer's bank doesn't pay for a check that had cleared. */
export function returnCheck({ ledger }: BankBusiness) {
  const cleared = depositsOf(ledger).find(
    ({ entry, check }) => statusOf(entry) === 'POSTED' && check.status !== 'REVERSED',
  );
  if (!cleared) return 0;
  const { entry, check } = cleared;
  const { accountId, cents, title } = entry;
  check.status = 'REVERSED';
  const takenBack = ledger.record({ ...checkReversal, accountId, cents: -cents, title });
  link(entry, 'REVERSED_BY', takenBack, 'REVERSES');
  return 1;
}
