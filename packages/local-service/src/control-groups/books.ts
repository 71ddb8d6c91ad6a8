import { bankChoices } from '../bank/switches';

export const group = {
  title: 'What the bank knows',
  choices: { ...bankChoices, nowFeed: ['usual', 'withHoliday', 'empty'] },
  labels: {
    ACH_PULL_TRANSACTION: 'Fetching money',
    ACH_SAME_DAY_OUTBOUND: 'Same-day transfers',
    CHECK_DEPOSITS: 'Check deposits',
    US_CASH_VOUCHER: 'Cash vouchers',
    WIRE_TRANSFER: 'Wires',
  },
} as const;
