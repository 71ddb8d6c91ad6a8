import { defineStrings } from '@ledgora/i18n';

export const overlayTrayStrings = defineStrings('OverlayTrayHeader_1a7liqf', {
  Dismiss: {
    accessibilityLabel: 'Dismiss Overlay tray',
  },
});
