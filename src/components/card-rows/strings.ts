import { defineStrings } from '@ledgora/i18n';

export const cardAccessBannerStrings = defineStrings('CardAccessBanner_d8w3yn', {
  deactivated: 'Due to inactivity, your Vendrix Ledgora card has been deactivated. Contact Support',
  willBeDeactivated:
    'Due to inactivity, your Vendrix Ledgora card will be deactivated on {deactivationDate}.',
});
