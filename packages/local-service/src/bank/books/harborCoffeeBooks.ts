/*
 * Builds the café's ledger in passes over one Ledger object. writeHabits walks the last 120 days
 * and records what recurs by weekday or day of the month, writeEvents adds single transactions
 * placed by days ago, and endWith then gets the balances to finish on. Both writers send their
 * records through a local write helper that returns the record, which link needs to tie related
 * ones together. Money going out is negative, money coming in is positive, and amounts are whole
 * cents.
 */
import { Day, lastDays } from '../calendar';
import { type Check, type Dispute, Ledger, link, type Sort } from '../Ledger';
import { transferFees } from '../money';
import {
  adjustment,
  betweenAccounts,
  cardRefund,
  cashDeposit,
  cashWithdrawal,
  checkDeposit,
  checkReversal,
  creditDraw,
  fetchedFrom,
  payout,
  purchase,
  receivedFrom,
  reimbursement,
  returnedBy,
  reward,
  scheduledPayment,
  sentTo,
  wiredTo,
  wireFee,
} from '../sorts';
import { endWith } from './createBusiness';

export const MAIN = '7242025';
export const PAYROLL = '7242039';
const SALES_TAX = '7242046';
const OLD_MAIN = '6118402';

export const SHOP_CARD = '8841207';
export const ONLINE_CARD = '8841936';

/** Four months of a café on the waterfront: six people, a stall on Saturdays, some catering. */
export function harborCoffeeBooks() {
  const ledger = new Ledger([
    { id: MAIN, nickname: null, number: '730011484821', primary: true, openingCents: 0 },
    { id: PAYROLL, nickname: 'Payroll', number: '730011490917', openingCents: 0 },
    {
      id: SALES_TAX,
      nickname: 'Sales tax',
      number: '730011493306',
      salesTax: true,
      openingCents: 0,
    },
    { id: '7301188', nickname: 'Equipment', number: null, openingCents: 0 },
    {
      id: OLD_MAIN,
      nickname: 'Everyday',
      number: '730000127740',
      successorId: MAIN,
      openingCents: 0,
    },
  ]);
  writeHabits(ledger);
  writeEvents(ledger);
  // Comes after both writers, when the ledger holds all its records. The accounts open at 0 and
  // the records alone don't add up to these figures: OLD_MAIN gets just -118.40 and -1,204.75, yet
  // is to end at 0.
  endWith(ledger, { [MAIN]: 24_318_62, [PAYROLL]: 1_150_00, [OLD_MAIN]: 0 });
  return ledger;
}

/** Weekly and monthly transactions. */
function writeHabits(ledger: Ledger) {
  // Running totals in cents that outlive a single day: sales gathers payouts until Friday, taxes
  // gathers the Friday transfers until the 15th. Both rely on the days coming in date order.
  let sales = 0;
  let taxes = 0;

  for (const day of lastDays(120)) {
    const write = (hour: number, cents: number, title: string, sort: Sort, accountId = MAIN) =>
      ledger.record({ ...sort, accountId, cents, title, date: day.at(hour) });
    // Takes a positive price and makes it negative, as pay and owe do. day.about is applied in
    // here, so an exact price such as the 49.00 on the 5th goes through write instead.
    const buy = (title: string, cents: number, code: string, card = SHOP_CARD) =>
      write(12, -day.about(cents), title, purchase(card, code));
    const pay = (payee: string, cents: number, description?: string) =>
      write(9, -cents, payee, sentTo(payee, { description }));
    const owe = (payee: string, cents: number, accountId = MAIN) =>
      write(8, -cents, payee, scheduledPayment(payee), accountId);
    const setAside = (
      cents: number,
      accountId: string,
      category: 'SALES_TAX_TRANSFER' | 'AUTO_TRANSFER',
    ) => {
      // Each side of the transfer names the account opposite. The money leaves Main at 6 and
      // arrives at 7, ahead of the payments that owe makes from the same account at 8.
      const [main, account] = [ledger.account(MAIN), ledger.account(accountId)];
      const sent = write(6, -cents, `To ${account?.nickname}`, betweenAccounts(category, account));
      const arrived = write(7, cents, 'From Main', betweenAccounts(category, main), accountId);
      link(sent, 'INTERNAL_TRANSFER', arrived, 'INTERNAL_TRANSFER');
    };

    // The weekend's sales are paid out on Monday.
    if (!day.isOn('Sat', 'Sun')) {
      const sold = day.about(day.isOn('Mon') ? 3_890_00 : 1_240_00);
      write(5, sold, 'Vendrix Payments', payout);
      sales += sold;
    }
    if (day.isOn('Tue', 'Fri')) buy('Casco Dairy', 186_00, '5451');
    if (day.isOn('Mon', 'Wed', 'Thu', 'Sat')) buy('Rising Tide Bakery', 128_00, '5462');
    if (day.isOn('Wed')) buy('Pine Tree Fuel', 52_00, '5541');
    if (day.isOn('Wed')) pay('Andina Green Coffee', day.about(1_120_00, 0.08));
    if (day.isOn('Thu')) buy('Dirigo Paper Co.', 212_00, '5111');
    if (day.isOn('Sat')) buy('Deering Farmers Market', 61_00, '5411');
    if (day.isOn('Sun')) buy('Munjoy Hardware', 48_00, '5251');

    if (day.isOn('Fri')) {
      // Friday's own payout is already in sales, because the payout block runs first. With payouts
      // of exactly 3,890.00 and four times 1,240.00, sales is 8,850.00 and the tax 654.90.
      // Rounding keeps it in whole cents, and clearing sales afterwards stops the same week from
      // being taxed twice.
      const tax = Math.round(sales * 0.074);
      setAside(tax, SALES_TAX, 'SALES_TAX_TRANSFER');
      taxes += tax;
      sales = 0;
    }
    if (day.isOn('Thu') && day.isInEvenWeek) {
      // Worked out once and used twice, so that what enters Payroll and what leaves it cancel out.
      const wages = day.about(5_960_00, 0.04);
      setAside(wages, PAYROLL, 'AUTO_TRANSFER');
      owe('Tidewater Payroll', wages, PAYROLL);
    }

    switch (day.date) {
      case 1: {
        // Day counts back from today, so the larger number is the earlier date. For a 1st that was
        // 5 days ago, the period runs from 35 to 6 days ago.
        const [from, until] = [new Day(day.ago + 30).at(0), new Day(day.ago + 1).at(0)];
        const interest = reward({ kind: 'interest', rates: [{ rate: '0.0345', from, until }] });
        write(4, day.about(61_00, 0.1), 'Interest', interest);
        pay('Dana Whitfield', 3_850_00, 'Rent');
        break;
      }
      case 3: {
        // Held in variables because the items have to add up to the recorded total: 18.40 and
        // 24.10 would make 42.50.
        const [shipping, ads] = [day.about(18_40), day.about(24_10)];
        const cashback = reward({
          kind: 'cashback',
          items: [
            { cents: shipping, category: 'SHIPPING', percentage: '2' },
            { cents: ads, category: 'MARKETING', percentage: '1', vendor: 'Lumen Ads' },
          ],
        });
        write(4, shipping + ads, 'Cash back', cashback);
        break;
      }
      case 5:
        write(13, -49_00, 'Shiftly', purchase(ONLINE_CARD, '7372'));
        break;
      case 8:
        write(13, -129_99, 'Northline Business', purchase(ONLINE_CARD, '4814'));
        break;
      case 12:
        buy('Lumen Ads', 240_00, '7311', ONLINE_CARD);
        break;
      case 15:
        // When the 15th is a Friday, the block above has already added that day's transfer to
        // taxes, so this switch must stay below it. The payment empties what was set aside since
        // the last one, and the reset starts the next period.
        owe('Maine Revenue Services', taxes, SALES_TAX);
        taxes = 0;
        break;
      case 18:
        buy('Casco Power & Water', 384_00, '4900');
        break;
      case 20:
        owe('Granite Mutual Insurance', 412_00);
        break;
      case 25:
        pay('Mara Lindqvist', 2_800_00, 'Owner’s draw');
    }
  }
}

/** Single transactions, by how many days ago they were. Today and yesterday always have some. */
function writeEvents(ledger: Ledger) {
  // more is spread last, so it can add ended or replace the account, which is otherwise Main.
  const write = (
    [daysAgo, hour]: [number, number],
    cents: number,
    title: string,
    sort: Sort,
    more = {},
  ) =>
    ledger.record({
      ...sort,
      accountId: MAIN,
      cents,
      title,
      date: new Day(daysAgo).at(hour),
      ...more,
    });
  const check = (id: string, description: string, status: Check['status'] = 'PROCESSING') =>
    checkDeposit({ id, status, description });

  write([0, 21], -17_60, 'City of Portland Parking', purchase(SHOP_CARD, '7523'));
  write([0, 14], -64_18, 'Harborside Flowers', purchase(SHOP_CARD, '5992'));
  const repair = sentTo('Northeast Espresso Repair', { description: 'Grinder, invoice 2207' });
  write([0, 9], -840_00, 'Northeast Espresso Repair', repair);
  write([0, 8], 300_00, 'Cash deposit', cashDeposit);
  write([0, 7], 1_250_00, 'Pier 9 Catering', check('41', 'Pier 9 Catering'));

  const savings = { externalAccountId: '9104', payeeLastDigits: '6620' };
  write([1, 19], 2_000_00, 'First Coast Bank', fetchedFrom('First Coast Bank', savings));
  write([1, 15], 1_640_00, 'Casco Bay Ferries', receivedFrom('Casco Bay Ferries'));
  write([1, 12], -100_00, 'ATM, Congress Street', cashWithdrawal(SHOP_CARD));
  write([2, 18], -86_40, 'Atlantic Air', purchase(ONLINE_CARD, '4511'));

  const deposit = { payeeLastDigits: '3071', description: 'Deposit, two-group machine' };
  const maker = 'Orion Coffee Machines';
  const wire = write([2, 14], -4_300_00, maker, wiredTo(maker, deposit));
  const cost = transferFees.US_DOMESTIC_WIRE;
  const fee = write([2, 15], -cost, 'Wire transfer fee', wireFee('OUTBOUND'));
  const refund = write([2, 20], cost, 'Wire transfer fee refund', wireFee('INBOUND'));
  // The label after each record says what the other one is to it: seen from the wire, fee is its
  // WIRE_TRANSFER_FEE, and seen from the fee, wire is the WIRE_TRANSFER. Fee and refund share one
  // cost and cancel out.
  link(wire, 'WIRE_TRANSFER_FEE', fee, 'WIRE_TRANSFER');
  link(wire, 'FEE_REVERSAL', refund, 'WIRE_TRANSFER');
  link(fee, 'FEE_REVERSAL', refund, 'WIRE_TRANSFER_FEE');

  write([4, 11], 21_90, 'Dirigo Paper Co.', cardRefund(SHOP_CARD));
  write([5, 12], -38_00, 'The Salt Cellar', purchase(SHOP_CARD, '5812'), { ended: 'VOID' });
  write([9, 13], 50_00, 'Thanks for telling a friend', reward(null));
  write([12, 10], 620_00, 'Munjoy Hill School', check('38', 'Munjoy Hill School'));
  write([13, 16], -510_00, 'Blue Harbor Goods', sentTo('Blue Harbor Goods'), { ended: 'FAILED' });

  write([63, 12], 6_000_00, 'Fundara Line', creditDraw);
  write([60, 12], -5_850_00, 'Northeast Espresso Repair', sentTo('Northeast Espresso Repair'));
  write([11, 12], 3_500_00, 'Fundara Line', creditDraw);

  const sent = write([11, 9], -275_00, 'Eli Novak', sentTo('Eli Novak'));
  const returned = write([8, 9], 275_00, 'Eli Novak', returnedBy('Eli Novak'));
  link(sent, 'REVERSED_BY', returned, 'REVERSES');

  const bounced = check('31', 'Eastern Prom Events', 'REVERSED');
  const added = write([24, 10], 480_00, 'Eastern Prom Events', bounced);
  const takenBack = write([19, 6], -480_00, 'Eastern Prom Events', checkReversal);
  link(added, 'REVERSED_BY', takenBack, 'REVERSES');

  const dispute: Dispute = {
    id: '611',
    steps: [
      { status: 'unsubmitted', date: new Day(38).at(9) },
      { status: 'submitted', date: new Day(38).at(10) },
      { status: 'won', date: new Day(21).at(15) },
    ],
  };
  const shop = 'QuickGadgets Online';
  const disputed = write([40, 3], -219_00, shop, purchase(ONLINE_CARD, '5732', dispute));
  // Set on the very object that purchase() was given; a new object here would leave the purchase
  // with the old one. The money returns at the same hour as the 'won' step.
  dispute.reimbursement = write([21, 15], 219_00, shop, reimbursement(dispute.id));
  link(disputed, 'DISPUTE_REIMBURSEMENT', dispute.reimbursement, 'DISPUTED_TRANSACTION');

  // Passed as more, this puts a record in OLD_MAIN. The last call leaves it out, so the 1,204.75
  // that leaves the old account arrives in Main at the same hour. Keep the two amounts equal.
  const old = { accountId: OLD_MAIN };
  write([96, 12], -118_40, 'Casco Dairy', adjustment({ kind: 'other' }), old);
  write([95, 12], -1_204_75, 'Account moved', adjustment(), old);
  write([95, 12], 1_204_75, 'Account moved', { ...adjustment(), direction: 'INBOUND' });
}
