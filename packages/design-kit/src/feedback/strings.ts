/*
 * Holds the label that `withLoadingLabel` gives a spinner without one.
 */
import { defineStrings } from '@ledgora/i18n';

export const spinnerStrings = defineStrings('Spinner_4xk1pe', {
  loading: 'Loading',
});
