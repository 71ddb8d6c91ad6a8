/** Opening a page that doesn't exist yet leaves the app where it is; its name moves to its own route. */
declare global {
  namespace ReactNavigation {
    interface RootParamList {
      AdminWebViewAccountAgreement: undefined;
      AdminWebViewCardAgreement: undefined;
      AdminWebViewLedgoraTerms: undefined;
    }
  }
}

export {};
