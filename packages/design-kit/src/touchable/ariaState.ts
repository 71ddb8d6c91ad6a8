import type { AccessibilityState } from 'react-native';

/** The same state in the words that browsers know too. */
export const ariaState = (state: AccessibilityState = {}) => ({
  'aria-busy': state.busy,
  'aria-checked': state.checked,
  'aria-disabled': state.disabled,
  'aria-expanded': state.expanded,
  'aria-selected': state.selected,
});
