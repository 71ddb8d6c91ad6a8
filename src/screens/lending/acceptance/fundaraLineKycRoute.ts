import { lazyScreen } from '#components/lazy-screen';
import { BetaFlagName } from '#core/flags';
import { defineRoute } from '#core/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      /** The reference of the verification that the bank requires. */
      FundaraLineKyc: { inquiryReference: string };
    }
  }
}

export const fundaraLineKycRoute = defineRoute()({
  id: 'ledgora:fundara-line-kyc',
  name: 'FundaraLineKyc',
  component: lazyScreen(() => import('./FundaraLineKycScreen').then((m) => m.FundaraLineKycScreen)),
  navigationType: 'modal',
  presentationStyle: 'webView',
  options: { presentation: 'fullScreenModal', gestureEnabled: false },
  path: 'fundara-line/kyc',
  linkable: false,
  title: { en: 'Verify your identity' },
  eligibility: { flags: [BetaFlagName.FundaraLineRollout] },
});
