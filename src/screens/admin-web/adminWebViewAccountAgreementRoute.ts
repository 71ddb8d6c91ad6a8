import { defineRoute } from '#core/navigation';
import { termsPage } from './termsPage';

export const adminWebViewAccountAgreementRoute = defineRoute()({
  ...termsPage,
  id: 'ledgora:admin-webview-account-agreement',
  name: 'AdminWebViewAccountAgreement',
  path: 'terms/commercial',
  initialParams: {
    path: 'vendrix-ledgora/terms/commercial',
    defaultHeaderTitle: 'Account agreement',
  },
  title: { en: 'Account agreement' },
});
