import { defineRoute } from '#core/navigation';
import { termsPage } from './termsPage';

export const adminWebViewCardAgreementRoute = defineRoute()({
  ...termsPage,
  id: 'ledgora:admin-webview-card-agreement',
  name: 'AdminWebViewCardAgreement',
  path: 'terms/cardholder',
  initialParams: { path: 'vendrix-ledgora/terms/cardholder', defaultHeaderTitle: 'Card agreement' },
  title: { en: 'Card agreement' },
});
