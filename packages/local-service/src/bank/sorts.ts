import type { TransferMethod } from './api.generated';
import type { Account, Check, Details, Dispute, Sort } from './Ledger';

// The sorts of entries that the bank writes, in the sample books and for what customers do.

export const purchase = (
  cardId: string,
  merchantCategoryCode: string,
  dispute?: Dispute,
): Sort => ({
  label: 'CARD_PURCHASE',
  direction: 'OUTBOUND',
  category: 'CARD_PURCHASE',
  merchantCategoryCode,
  details: { kind: 'card', cardId, dispute },
  settlesIn: 2,
});

export const cardRefund = (cardId: string): Sort => ({
  label: null,
  direction: 'INBOUND',
  category: 'REFUND',
  details: { kind: 'card', cardId },
});

export const cashWithdrawal = (cardId: string): Sort => ({
  label: 'ATM_WITHDRAWAL',
  direction: 'OUTBOUND',
  category: 'ATM_WITHDRAWAL',
  details: { kind: 'card', cardId },
});

/** What the stores sold, less the fees. */
export const payout: Sort = {
  label: 'PAYOUT',
  direction: 'INBOUND',
  category: 'VENDRIX_DEPOSIT',
  details: { kind: 'payout' },
};

type Transfer = Partial<Extract<Details, { kind: 'transfer' }>>;

export const nameOf = ({ primary, nickname }: Account) => (primary ? 'Main' : nickname);

/** What happens on one of the customer's accounts when money goes to the other, or comes from there. */
export const betweenAccounts = (
  category: 'TRANSFER' | 'AUTO_TRANSFER' | 'SALES_TAX_TRANSFER',
  other: Account | undefined,
  description?: string,
): Sort => ({
  label: 'INTERNAL_TRANSFER',
  direction: 'INTERNAL',
  category,
  details: {
    kind: 'transfer',
    method: 'INTERNAL',
    payee: (other && nameOf(other)) ?? undefined,
    payeeLastDigits: other?.number?.slice(-4),
    description,
  },
});

export const sentTo = (payee: string, transfer?: Transfer): Sort => ({
  label: 'OUTBOUND_TRANSFER',
  direction: 'OUTBOUND',
  category: 'TRANSFER',
  counterparty: payee,
  details: { kind: 'transfer', method: 'ACH', payee, ...transfer },
  settlesIn: 1,
  cutOffHour: 13,
  limit: 'outgoing',
  hasReceipt: true,
});

export const wiredTo = (payee: string, transfer?: Transfer): Sort => ({
  ...sentTo(payee, { method: 'US_DOMESTIC_WIRE', ...transfer }),
  category: 'WIRE_TRANSFER',
  cutOffHour: 17,
});

/** Both the fee of a wire and its refund; what they are linked to tells them apart. */
export const wireFee = (
  direction: 'OUTBOUND' | 'INBOUND',
  method: TransferMethod = 'US_DOMESTIC_WIRE',
): Sort => ({
  label: direction === 'OUTBOUND' ? 'OUTBOUND_TRANSFER' : 'INBOUND_TRANSFER',
  direction,
  category: 'WIRE_TRANSFER',
  details: { kind: 'transfer', method },
});

export const receivedFrom = (payer: string, transfer?: Transfer): Sort => ({
  label: 'INBOUND_TRANSFER',
  direction: 'INBOUND',
  category: 'TRANSFER',
  counterparty: payer,
  details: { kind: 'transfer', method: 'ACH', payee: payer, ...transfer },
});

export const wiredFrom = (payer: string, transfer?: Transfer): Sort => ({
  ...receivedFrom(payer, { method: 'US_DOMESTIC_WIRE', ...transfer }),
  category: 'WIRE_TRANSFER',
});

/** Money that the business fetches from its account at another bank. */
export const fetchedFrom = (bank: string, transfer?: Transfer): Sort => ({
  ...receivedFrom(bank, transfer),
  label: 'ADDED_FUNDS',
  settlesIn: 3,
  limit: 'incoming',
});

export const cashDeposit: Sort = {
  label: 'ADDED_FUNDS',
  direction: 'INBOUND',
  category: 'CASH_DEPOSIT',
  details: { kind: 'transfer', method: 'US_CASH_VOUCHER' },
  settlesIn: 1,
  limit: 'cash_voucher',
};

export const checkDeposit = (check: Check): Sort => ({
  label: 'ADDED_FUNDS',
  direction: 'INBOUND',
  category: 'CHECK_DEPOSIT',
  details: { kind: 'check', check },
  settlesIn: 5,
  limit: 'check_deposit',
});

/** A deposited check that came back. */
export const checkReversal: Sort = {
  label: 'REVERSAL',
  direction: 'OUTBOUND',
  category: 'REVERSAL',
  details: { kind: 'transfer', method: 'US_CHECK' },
};

/** A transfer that the other bank sent back. */
export const returnedBy = (payee: string): Sort => ({
  label: 'RETURNED_TRANSFER',
  direction: 'INBOUND',
  category: 'RETURNED_TRANSFER',
  details: { kind: 'transfer', method: 'ACH', payee },
});

export const scheduledPayment = (payee: string): Sort => ({
  label: 'SCHEDULED_PAYMENT',
  direction: 'OUTBOUND',
  category: 'SCHEDULED_PAYMENT',
  details: { kind: 'transfer', method: 'ACH', payee },
  hasReceipt: true,
});

/** Borrowed money that the business has drawn. */
export const creditDraw: Sort = {
  label: 'ADDED_FUNDS',
  direction: 'INBOUND',
  category: 'CREDIT',
  details: { kind: 'other' },
};

/** A payout that was moved on to another account. */
export const payoutTransfer: Sort = {
  label: 'PAYOUT',
  direction: 'OUTBOUND',
  category: 'PAYOUT_TRANSFER',
  details: { kind: 'payout' },
};

/** A gift of the platform's, for its own services. */
export const platformCredit: Sort = {
  label: 'REWARDS',
  direction: 'INBOUND',
  category: 'PLATFORM_CREDIT',
  details: null,
};

/** Money back for a card purchase that the customer disputed. */
export const reimbursement = (disputeId: string): Sort => ({
  label: 'REVERSAL',
  direction: 'INBOUND',
  category: 'REVERSAL',
  details: { kind: 'reimbursement', disputeId },
});

export const reward = (details: Details | null): Sort => ({
  label: 'REWARDS',
  direction: 'INBOUND',
  category: details?.kind === 'interest' ? 'APY_INTEREST' : 'REWARD',
  details,
});

export const adjustment = (details: Details | null = null): Sort => ({
  label: null,
  direction: 'OUTBOUND',
  category: 'ADJUSTMENT',
  details,
});
