/*
 * Checks that Glint with contentOpacity 0 turns its content into plain shapes, by reading the
 * colours that the rendered text and box end up with.
 */
import { valtrioTheme } from '@ledgora/design-tokens';
import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { Box } from '../box';
import { KitTestRoot } from '../testRoot';
import { Text } from '../text';
import { Glint } from './Glint';

test('hidden content only shows its shape', () => {
  render(
    <Glint contentOpacity={0} backgroundColor="bg-fill-info">
      <Box testID="ground" backgroundColor="bg-transparent">
        <Text color="text-critical">$1,200.00</Text>
      </Box>
    </Glint>,
    { wrapper: KitTestRoot },
  );
  const { colors } = valtrioTheme;
  const { style } = screen.getByText('$1,200.00').props;
  expect(StyleSheet.flatten(style)).toMatchObject({ color: colors['bg-fill-info'] });
  // A see-through background has to stay see-through, or the box would hide the shape of the text
  // behind a solid block.
  const ground = screen.getByTestId('ground').props;
  expect(StyleSheet.flatten(ground.style)).toEqual({ backgroundColor: colors['bg-transparent'] });
});
