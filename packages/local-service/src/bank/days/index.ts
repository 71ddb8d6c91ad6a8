import type { Person } from '../../people';
import type { Bank } from '../Bank';
import type { BankBusiness } from '../BankBusiness';
import { declineCashWithdrawal, declinePurchase, deliverCards, shipCards } from './cards';
import { askForNewPhotos, clearChecks, refuseChecks, returnCheck } from './checks';
import { payDraws, refuseDraws, repayDraws } from './credit';
import {
  disputePurchase,
  expireDisputes,
  loseDisputes,
  submitDisputes,
  winDisputes,
} from './disputes';
import { postPurchases, returnTransfer, settleTransfers } from './transfers';

/** Notifies the owner of a business by push message. */
export type Tell = (
  type: 'check_deposit_action_required' | DeclinedPayment,
  text: { title: string; body: string },
  about: Record<string, string>,
) => void;
export type DeclinedPayment =
  'card_purchase_declined_spending_limit' | 'card_atm_withdrawal_declined_spending_limit';

/** Something that takes days at a real bank. Returns how many records it changed. */
type Event = (business: BankBusiness, tell: Tell) => number;

const events = {
  settleTransfers: ['Transfers arrive', settleTransfers],
  returnTransfer: ['The latest transfer comes back', returnTransfer],
  postPurchases: ['Card purchases are booked', postPurchases],
  shipCards: ['Ordered cards are shipped', shipCards],
  deliverCards: ['Shipped cards arrive', deliverCards],
  declinePurchase: ['A card purchase is declined', declinePurchase],
  declineCashWithdrawal: ['A cash withdrawal is declined', declineCashWithdrawal],
  clearChecks: ['Checks clear', clearChecks],
  askForNewPhotos: ['Checks need new photos', askForNewPhotos],
  refuseChecks: ['Checks are refused', refuseChecks],
  returnCheck: ['The latest check bounces', returnCheck],
  payDraws: ['Draws are paid out', payDraws],
  refuseDraws: ['Draws are refused', refuseDraws],
  repayDraws: ['Draws are repaid', repayDraws],
  disputePurchase: ['The latest purchase is disputed', disputePurchase],
  submitDisputes: ['Disputes are submitted', submitDisputes],
  expireDisputes: ['Disputes expire', expireDisputes],
  winDisputes: ['Disputes are won', winDisputes],
  loseDisputes: ['Disputes are lost', loseDisputes],
} satisfies Record<string, [label: string, event: Event]>;

export type BankEvent = keyof typeof events;

/** The events, which can be triggered for one business of a person or for all of them. */
export const bankEvents = Object.entries<[string, Event]>(events).map(([id, [label, event]]) => ({
  id: id as BankEvent,
  label,
  run: (bank: Bank, person: Person, publicUuid?: string): number =>
    bank
      .businessesOf(person)
      .filter((business) => !publicUuid || business.publicUuid === publicUuid)
      .reduce((count, business) => count + event(business, bank.tell(person, business)), 0),
}));
