import { bankChoices } from './bank/switches';
import { faults } from './faults';

const access = {
  title: 'What opens in the app',
  choices: {
    onboarding: ['onboarded', 'initial', 'closed', 'notStarted'],
    staffPermission: [true, false],
    betaFlags: ['on', 'off'],
    destinationsStatus: [200, 401, 500, 503],
  },
  labels: { destinationsStatus: 'The list of stores' },
} as const;

const bank = {
  title: 'Requests to the bank',
  choices: {
    bank: faults,
    bankDelaySeconds: [0, 1, 3, 10],
  },
  labels: { bank: 'All requests', bankDelaySeconds: 'Delay in seconds' },
} as const;

const books = {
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

const signIn = {
  title: 'Signing in and out',
  choices: {
    tokenLifetime: [1800, 1, 5, 30, 300],
    nextRefresh: ['ok', 'invalid_grant', 'temporarily_unavailable', '429', '503', 'dropped'],
    logoutStatus: [200, 401, 404, 500, 503],
    userInfoStatus: [200, 401, 500, 503],
    clockSkewSeconds: [0, 120, 3600],
    idTokenExpiry: ['right', 'wrong'],
  },
  labels: {
    tokenLifetime: 'Access tokens last, in seconds',
    nextRefresh: 'The next refresh',
    logoutStatus: 'Logging out',
    userInfoStatus: 'Facts about the person',
    clockSkewSeconds: 'Clock is wrong by seconds',
    idTokenExpiry: 'Expiry in the ID token',
  },
} as const;

const stepUp = {
  title: 'Proving who you are',
  choices: {
    stepUp: ['none', 'push', 'browser', 'mfa'],
    stepUpFor: ['everything', 'sensitive'],
    deviceTrusted: [true, false],
    pushDelaySeconds: [0, 3, 12, 60],
    pushCodeLength: [6, 0, 40],
  },
  labels: {
    stepUp: 'Asked for a proof',
    stepUpFor: 'Asked when reading',
    deviceTrusted: 'The phone is trusted',
    pushDelaySeconds: 'Code comes after seconds',
    pushCodeLength: 'Digits of the code',
  },
} as const;

/** The groups of the control page, from top to bottom. */
export const controlGroups = [access, bank, books, signIn, stepUp] as const;

/** What each control can be. The first choice is the usual one. */
export const controlChoices = {
  ...access.choices,
  ...bank.choices,
  ...books.choices,
  ...signIn.choices,
  ...stepUp.choices,
};
