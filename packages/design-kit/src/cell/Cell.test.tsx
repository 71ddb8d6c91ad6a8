/*
 * Tests that a cell acts as its own checkbox or radio button, and where it puts an accessory that
 * it has to measure. Layout events are sent by hand, in both orders, because the outcome must not
 * depend on which width arrives first.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { KitTestRoot } from '../testRoot';
import { Text } from '../text';
import { Cell } from './Cell';

const draw = (props: ComponentProps<typeof Cell>) =>
  render(<Cell {...props} />, { wrapper: KitTestRoot });

test.each([
  ['checkbox', { checked: false }, true],
  ['checkbox', { checked: true }, false],
  ['checkbox', { checked: 'indeterminate' as const }, true],
  // A pressed radio button reports false; the caller decides whether to accept that.
  ['radio', { checked: true, type: 'single-select' }, false],
])('a press anywhere on a %s cell changes %j to %s', (role, checkbox, next) => {
  const onChange = jest.fn();
  const onPress = jest.fn();
  // Has no `checked`, so the query below finds the cell only if the cell adds that itself.
  const accessibilityState = { busy: false };
  draw({ checkbox: { ...checkbox, onChange, title: 'All accounts' }, onPress, accessibilityState });
  const checked = checkbox.checked === 'indeterminate' ? 'mixed' : checkbox.checked;
  fireEvent.press(screen.getByRole(role, { name: 'All accounts', checked }));
  expect(onChange.mock.calls).toEqual([[next]]);
  expect(onPress).not.toHaveBeenCalled();
});

test.each([
  ['a phone', ['row', 'accessory']],
  ['a browser', ['accessory', 'row']],
])('an accessory that takes more than half of the row moves below the content: %s', (_, order) => {
  draw({
    accessibilityLabel: 'Fee',
    accessoryFlexDirection: null,
    accessory: <Text>Amount</Text>,
  });
  const direction = (accessory: number) => {
    // The event sent to the text is handled by the nearest parent with `onLayout`, the box around
    // the accessory.
    for (const part of order)
      if (part === 'row') fireEvent(screen.getByLabelText('Fee'), 'layout', layout(300));
      else fireEvent(screen.getByText('Amount', hidden), 'layout', layout(accessory));
    return StyleSheet.flatten(screen.getByLabelText('Fee').props.style).flexDirection;
  };
  // 150 is exactly half of 300 and stays beside the content, 151 moves below, and the last 150
  // shows that it can move back.
  expect([150, 151, 150].map(direction)).toEqual(['row', 'column', 'row']);
});

/**
 * The accessory is hidden from screen readers by default, and queries skip such elements.
 */
const hidden = { includeHiddenElements: true };
const layout = (width: number) => ({ nativeEvent: { layout: { width } } });
