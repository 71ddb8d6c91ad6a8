import { KitTestRoot } from '@ledgora/design-kit/testing';
import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { ProgressBar } from '.';

test.each([
  [0.4, 0.4],
  [1.7, 1],
  [-0.3, undefined],
  [Number.NaN, undefined],
  [Number.POSITIVE_INFINITY, undefined],
])('a progress of %s fills %s of the bar', async (progress, share) => {
  await render(<ProgressBar progress={progress} />, { wrapper: KitTestRoot });
  expect(StyleSheet.flatten(screen.queryByTestId('progress')?.props.style)?.flex).toBe(share);
});
