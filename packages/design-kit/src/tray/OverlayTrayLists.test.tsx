import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { KitTestRoot } from '../testRoot';
import { OverlayTrayOptionList } from './OverlayTrayLists';

test('a choice looks pressed under a finger that rests on it, not under one that begins to scroll', () => {
  jest.useFakeTimers();
  const options = [{ value: 'ME', label: 'Maine' }];
  render(<OverlayTrayOptionList options={options} selected={[]} onChange={() => {}} />, {
    wrapper: KitTestRoot,
  });
  const ground = () => StyleSheet.flatten(screen.getByRole('radio').props.style).backgroundColor;
  const touch = { persist() {}, nativeEvent: { pageX: 0, pageY: 0, touches: [] } };
  fireEvent(screen.getByRole('radio'), 'responderGrant', touch);
  act(() => jest.advanceTimersByTime(20));
  expect(ground()).toBeUndefined();
  act(() => jest.advanceTimersByTime(100));
  expect(ground()).toBeDefined();
});
