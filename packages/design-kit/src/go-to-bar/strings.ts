/*
 * Holds the default texts of `GoToBar`, used when the caller gives none.
 */
import { defineStrings } from '@ledgora/i18n';

export const goToBarStrings = defineStrings('GoToBar_g2wnw1', {
  placeholder: 'Go to…',
  accessibilityLabel: 'Search the app',
});
