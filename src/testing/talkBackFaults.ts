import { screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import type { ReactTestInstance } from 'react-test-renderer';

type View = ReactTestInstance;
const isA = ({ type }: View, name: string) => (type as string) === name;

/** Roles that make a view clickable for TalkBack, whether or not it has a press handler. */
const buttons = ['button', 'imagebutton', 'togglebutton'];

/**
 * What TalkBack does wrong on the page that is open: it stops at something without a name, says a text twice, or
 * offers a double tap that does nothing. Follows React Native's `ReactAccessibilityDelegate`.
 */
export function talkBackFaults(): string[] {
  const faults: string[] = [];
  /** A control says the texts in it. Anything else with a name is a stop beside them. */
  function visit(view: View, isInControl = false, around = '') {
    const name = nameOf(view);
    const isControl = isActionable(view);
    const stops = isControl || (!isInControl && !!ownNameOf(view));
    if (stops && (name || !childrenOf(view).some(hasStop))) {
      const { accessibilityState, onClick } = view.props;
      const isDisabled = view.props['aria-disabled'] ?? accessibilityState?.disabled;
      const isButton = buttons.includes(roleOf(view));
      if (!name) faults.push(`A ${roleOf(view) ?? view.type} has no name`);
      else if (name === around) faults.push(`"${name}" is said twice`);
      if (isButton && !onClick && !isDisabled && !view.props.accessibilityActions)
        faults.push(`"${name}" does nothing`);
    }
    for (const child of childrenOf(view))
      visit(child, isInControl || isControl, stops ? name : around);
  }
  for (const child of childrenOf(windowInFront())) visit(child);
  return faults;
}

const roleOf = ({ props }: View) => props.role ?? props.accessibilityRole;
/** TalkBack passes over the view itself, such as the ground around a menu, but not over what is in it. */
const isPassedOver = ({ props }: View) => props.importantForAccessibility === 'no';
const isActionable = (view: View): boolean =>
  !isPassedOver(view) &&
  (isA(view, 'TextInput') ||
    !!view.props.accessible ||
    !!view.props.focusable ||
    buttons.includes(roleOf(view)));
const hasStop = (view: View): boolean => isActionable(view) || childrenOf(view).some(hasStop);

const textIn = (view: View): string =>
  view.children.map((child) => (typeof child === 'string' ? child : textIn(child))).join('');
function ownNameOf(view: View): string {
  if (isPassedOver(view)) return '';
  const { accessibilityLabel, accessibilityHint, value, placeholder } = view.props;
  const label = view.props['aria-label'] ?? accessibilityLabel;
  if (label) return label;
  if (isA(view, 'Text')) return textIn(view);
  return isA(view, 'TextInput') ? value || placeholder || accessibilityHint || '' : '';
}
/** Without a name of its own, a view says the texts in it that are no stops themselves. */
const nameOf = (view: View): string =>
  ownNameOf(view) ||
  childrenOf(view)
    .filter((child) => !isActionable(child))
    .map(nameOf)
    .filter(Boolean)
    .join(', ');

/** The native views in a view that TalkBack can see. */
function childrenOf(view: View): View[] {
  if (isA(view, 'Text')) return [];
  const found = view.children.flatMap((child) => {
    if (typeof child === 'string') return [];
    return typeof child.type === 'string' ? [child] : childrenOf(child);
  });
  return found.filter(({ props }) => {
    const { opacity, display } = StyleSheet.flatten(props.style) ?? {};
    return !(
      props['aria-hidden'] ||
      props.importantForAccessibility === 'no-hide-descendants' ||
      props.activityState === 0 ||
      // Without layout, tabs don't fade in.
      (opacity === 0 && props['aria-hidden'] !== false) ||
      display === 'none'
    );
  });
}

/** A dialog is a window of its own, whose name a phone doesn't say. */
function windowInFront(): View {
  const windows = screen.UNSAFE_root.findAll((view) => isA(view, 'Modal'));
  return windows.at(-1) ?? screen.UNSAFE_root;
}
