import type { AccessibilityRole, AccessibilityState } from 'react-native';

const checkable: readonly (AccessibilityRole | undefined)[] = ['checkbox', 'radio', 'switch'];

/**
 * The same state in the words that browsers know too. With the element's role, it has only words
 * that the role knows: what can be checked isn't selected, and a selected button is the current one.
 */
export const ariaState = (state: AccessibilityState = {}, role?: AccessibilityRole) => ({
  'aria-busy': state.busy,
  'aria-checked': checkable.includes(role) ? (state.checked ?? !!state.selected) : state.checked,
  'aria-disabled': state.disabled,
  'aria-expanded': state.expanded,
  ...(role === undefined || role === 'tab'
    ? { 'aria-selected': state.selected }
    : { 'aria-current': (!checkable.includes(role) && state.selected) || undefined }),
});
