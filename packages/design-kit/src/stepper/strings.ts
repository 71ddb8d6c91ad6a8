/*
 * Defines the labels of the two stepper buttons, which show only icons.
 */
import { defineStrings } from '@ledgora/i18n';

export const stepperStrings = defineStrings('Stepper_4q8v2m', {
  Stepper: {
    decrease: 'Decrease',
    increase: 'Increase',
  },
});
