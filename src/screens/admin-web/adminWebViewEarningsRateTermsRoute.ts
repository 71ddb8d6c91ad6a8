import { defineRoute } from '#core/navigation';
import { termsPage } from './termsPage';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      AdminWebViewEarningsRateTerms: { defaultHeaderTitle: string } | undefined;
    }
  }
}

export const adminWebViewEarningsRateTermsRoute = defineRoute()({
  ...termsPage,
  id: 'ledgora:admin-webview-earnings-rate-terms',
  name: 'AdminWebViewEarningsRateTerms',
  path: 'terms/apyRewards',
  initialParams: {
    path: 'vendrix-ledgora/terms/apyRewards',
    defaultHeaderTitle: 'Earnings rate terms',
  },
  title: { en: 'Earnings rate terms' },
});
