import { defineRoute } from '#core/navigation';
import { termsPage } from './termsPage';

export const adminWebViewLedgoraTermsRoute = defineRoute()({
  ...termsPage,
  id: 'ledgora:admin-webview-ledgora-terms',
  name: 'AdminWebViewLedgoraTerms',
  path: 'terms/banking',
  initialParams: { path: 'vendrix-ledgora/terms/banking', defaultHeaderTitle: 'Terms of service' },
  title: { en: 'Terms of service' },
});
