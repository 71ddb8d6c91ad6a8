import { KitTestRoot } from '@ledgora/design-kit/testing';
import { deviceSimulator } from '@ledgora/platform';
import { render, screen } from '@testing-library/react-native';
import { StyleSheet, Text } from 'react-native';
import Animated from 'react-native-reanimated';
import { SkeletonCrossfade } from './SkeletonCrossfade';

test('with less motion, content that loads again keeps the animated style that shows it', () => {
  deviceSimulator.reduceMotion.set(true);
  const content = (loading: boolean) => (
    <KitTestRoot>
      <SkeletonCrossfade loading={loading} skeleton={null}>
        <Text>Balance</Text>
      </SkeletonCrossfade>
    </KitTestRoot>
  );
  render(content(false));
  screen.rerender(content(true));
  screen.rerender(content(false));
  expect(screen.getByText('Balance')).toBeVisible();
  // Without it, a phone would leave the content as transparent as it was while it loaded.
  const [view] = screen.UNSAFE_getAllByType(Animated.View);
  expect(StyleSheet.flatten(view?.props.style)).toHaveProperty('viewDescriptors');
});
