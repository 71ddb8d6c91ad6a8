import { disputability } from '../answers/transactions';
import type { CardDisputeStatus } from '../api.generated';
import type { BankBusiness } from '../BankBusiness';
import { newId } from '../ids';
import { replaceCard } from '../issueCard';
import { type Details, type Dispute, type Entry, link } from '../Ledger';
import { reimbursement } from '../sorts';

type CardPayment = Entry & { details: Extract<Details, { kind: 'card' }> };
export const isCardPayment = (entry: Entry): entry is CardPayment => entry.details?.kind === 'card';

/** Disputes a card payment. If the card is lost, it is replaced. */
export function openDispute(
  business: BankBusiness,
  entry: Entry,
  { isCardLost = false } = {},
): Dispute | undefined {
  if (!isCardPayment(entry) || disputability(entry) !== 'disputable') return undefined;
  const { details } = entry;
  // A cancelled card needs no replacement.
  const card = business.cards.find(
    ({ id, status }) => id === details.cardId && status !== 'canceled',
  );
  const dispute: Dispute = {
    id: newId(),
    steps: [{ status: 'unsubmitted', date: new Date() }],
    replacementCardId:
      isCardLost && card ? replaceCard(business, card, 'fraud_dispute').id : undefined,
  };
  details.dispute = dispute;
  return dispute;
}

export function disputePurchase(business: BankBusiness) {
  const entry = business.ledger.entries.find(
    (entry) => isCardPayment(entry) && disputability(entry) === 'disputable',
  );
  return entry && openDispute(business, entry, { isCardLost: true }) ? 1 : 0;
}

/** Takes each dispute that stands at `from` one step on. */
const move =
  (from: CardDisputeStatus, to: CardDisputeStatus, then?: (...args: MoveArgs) => void) =>
  (business: BankBusiness) => {
    let count = 0;
    for (const entry of business.ledger.entries.filter(isCardPayment)) {
      const { dispute } = entry.details;
      if (dispute?.steps.at(-1)?.status !== from) continue;
      dispute.steps.push({ status: to, date: new Date() });
      then?.(business, entry, dispute);
      count++;
    }
    return count;
  };
type MoveArgs = [business: BankBusiness, entry: Entry, dispute: Dispute];

export const submitDisputes = move('unsubmitted', 'submitted');
export const expireDisputes = move('unsubmitted', 'expired');
export const loseDisputes = move('submitted', 'lost');
export const winDisputes = move('submitted', 'won', ({ ledger }, entry, dispute) => {
  const { accountId, cents, title } = entry;
  dispute.reimbursement = ledger.record({
    ...reimbursement(dispute.id),
    accountId,
    cents: -cents,
    title,
  });
  link(entry, 'DISPUTE_REIMBURSEMENT', dispute.reimbursement, 'DISPUTED_TRANSACTION');
});
