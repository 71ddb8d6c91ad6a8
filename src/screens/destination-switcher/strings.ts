import { defineStrings } from '@ledgora/i18n';

export const destinationSwitcherStrings = defineStrings('DestinationSwitcherHeader_x1ud7m', {
  NowScreenHeader: {
    settingsLabel: 'Settings',
  },
  DestinationSwitcherHeader: {
    changeDestinationHint: 'Change destination',
  },
});
