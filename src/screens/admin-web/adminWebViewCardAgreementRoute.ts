import { defineRoute } from '#core/navigation';
import { termsPage } from './termsPage';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      AdminWebViewCardAgreement: undefined;
    }
  }
}

export const adminWebViewCardAgreementRoute = defineRoute()({
  ...termsPage,
  id: 'ledgora:admin-webview-card-agreement',
  name: 'AdminWebViewCardAgreement',
  path: 'terms/cardholder',
  initialParams: { path: 'vendrix-ledgora/terms/cardholder', defaultHeaderTitle: 'Card agreement' },
  title: { en: 'Card agreement' },
});
