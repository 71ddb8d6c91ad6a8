import { defineStrings } from '@ledgora/i18n';

export const lineOfCreditStrings = defineStrings('LineOfCreditScreen_6bbbgx', {
  LineOfCreditScreen: {
    title: 'Line of credit',
    back: 'Back',
    prototypeNotice: 'Prototype only — balances and draws are mocked.',
    unavailableTitle: 'Line of credit unavailable',
    unavailableBody: 'This prototype screen is only available in internal or development builds.',
    errorTitle: 'Something went wrong',
    errorBody: "We couldn't load your line of credit. Please try again later.",
    debugTitle: 'Debug',
    debugScenario: 'Scenario',
    lineBalanceTitle: 'Line balance',
    rateForNewDraws: 'Rate for new draws',
    repayment: 'Repayment',
    remittanceOfSales: '{rate} of sales',
    netPending: 'Net pending',
    recentTransactionsTitle: 'Recent transactions',
    emptyDrawsBody: 'Draws from your line will show up here',
    draw: 'Draw',
    transactionSubtitle: '{date} · {category}',
    footerBalance: 'Balance',
    payEarly: 'Pay early',
  },
  LineOfCreditPastDrawsScreen: {
    title: 'Past draws',
    back: 'Back',
    emptyState: 'No past draws.',
  },
  FundaraRatesSheet: {
    title: 'Rate for new draws',
    close: 'Close rate details',
    currentRate: 'Current',
    ratePerMonth: '{rate} / mo.',
    fixedFee: 'Fixed fee',
    lastMonth: 'Last month',
    previousRateUnavailable: 'Not available',
    nextUpdate: 'Next update',
    nextUpdateToday: 'Today',
    nextUpdateTomorrow: 'Tomorrow',
    nextUpdateInDays: 'In {days} days',
    info: 'Reviewed monthly based on business performance',
  },
});

export const drawsListStrings = defineStrings('DrawsList_11zbcp7', {
  DrawsList: {
    title: 'Draws',
    emptyState: 'No active draws.',
    viewPastDraws: 'View past draws',
    showMore: 'Show more',
  },
});

export const drawRowStrings = defineStrings('DrawRow_1xnifyj', {
  DrawRow: {
    subtitle: '{date} · {rate}',
    pending: 'Pending',
    failed: 'Failed',
    repaid: 'Repaid',
  },
});

export const pastDrawRowStrings = defineStrings('PastDrawRow_tvb617', {
  PastDrawRow: { denied: 'Denied', failed: 'Failed', repaid: 'Repaid' },
});

export const drawDetailsStrings = defineStrings('ToravelLendingDrawDetailsContent_92c4bs', {
  amountFunded: 'Amount funded',
  closeAccessibilityLabel: 'Close draw details',
  deniedDescription: 'This draw request was not approved by {partner}',
  editAccessibilityLabel: 'Edit draw details',
  fundedOn: 'Funded on',
  interestPaid: 'Interest paid',
  interestRate: 'Interest rate',
  interestRateValue: '{rate}% /mo',
  fixedFee: 'Fixed fee',
  interestToDate: 'Interest charged to date',
  payEarly: 'Pay early',
  pendingDescription:
    'This draw request is currently being reviewed. If approved, your funds will arrive within 2 business days.',
  repaymentPeriod: 'Repayment period',
  repaymentPeriodValue: '{startDate} – {endDate}',
  requestedOn: 'Requested on',
  status: {
    denied: 'Denied',
    failed: 'Failed',
    pending: 'Pending',
    repaid: 'Repaid',
    repaying: 'Repaying',
    to_be_paid: 'To be paid',
  },
  toBePaidDescription:
    'Repayments through sales will be made towards paying down your oldest draw first',
});
