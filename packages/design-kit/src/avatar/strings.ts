import { defineStrings } from '@ledgora/i18n';

export const avatarStrings = defineStrings('Avatar_1yx1mgf', {
  Avatar: {
    customerLabel: 'Customer avatar',
    storeLabel: 'Store avatar',
    accountLabel: 'Account avatar',
    customerLabelWithName: 'Avatar for customer with name {name}',
    storeLabelWithName: 'Avatar for store with name {name}',
    accountLabelWithName: 'Avatar for account owned by {name}',
  },
});
