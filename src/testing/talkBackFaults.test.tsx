import { render } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { Pressable, Text, View } from 'react-native';
import { talkBackFaults } from './talkBackFaults';

const go = () => {};

test.each<[string, () => ReactElement, string[]]>([
  [
    'a button that only shows an icon',
    () => <Pressable role="button" onPress={go} />,
    ['A button has no name'],
  ],
  [
    'a button within a group of the same name',
    () => (
      <View aria-label="Close">
        <Pressable role="button" onPress={go}>
          <Text>Close</Text>
        </Pressable>
      </View>
    ),
    ['"Close" is said twice'],
  ],
  [
    'a text that only looks like a button',
    () => (
      <View role="button">
        <Text>Close</Text>
      </View>
    ),
    ['"Close" does nothing'],
  ],
  [
    'none in the ground around a menu, which TalkBack passes over',
    () => <Pressable importantForAccessibility="no" onPress={go} />,
    [],
  ],
])('TalkBack’s faults: %s', async (_what, page, faults) => {
  await render(page());
  expect(talkBackFaults()).toEqual(faults);
});
