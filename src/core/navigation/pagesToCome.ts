/**
 * Pages that this version doesn't have yet. Opening one leaves the app where it is; its name moves
 * to the page's own route once it exists.
 */
declare global {
  namespace ReactNavigation {
    interface RootParamList {
      EarningsRate: undefined;
      LinkedAccounts: { title: string };
      MoveMoneySheet: { initialAction: 'add' } | undefined;
      NotificationSettings: undefined;
      OnboardingLegalEntitySelector: undefined;
      Recipients: undefined;
      SettingsInfo: undefined;
      TransactionDetails: { transactionId: string; bankAccountId: string; displayTypeKey: string };
      TransferLimits: undefined;
    }
  }
}

export {};
