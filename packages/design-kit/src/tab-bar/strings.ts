import { defineStrings } from '@ledgora/i18n';

export const tabBarStrings = defineStrings('TabBar_qkiidr', {
  Accessibility: {
    selected: 'Selected: {tabTitle}',
  },
});
