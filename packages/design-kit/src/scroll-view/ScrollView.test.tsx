import { HeaderShownContext } from '@react-navigation/elements';
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { AppliedEdges } from '../layout/AppliedEdges';
import { KitTestRoot } from '../testRoot';
import { Text } from '../text';
import { ScrollView } from './ScrollView';
import { ScreenContextProvider, useScreenRef } from './screenRef';

const insets = { top: 30, bottom: 20, left: 0, right: 0 };
const page = (content: ReactNode) => (
  <KitTestRoot>
    <SafeAreaInsetsContext value={insets}>
      <HeaderShownContext value={true}>{content}</HeaderShownContext>
    </SafeAreaInsetsContext>
  </KitTestRoot>
);

test.each([
  ['adds both insets', <ScrollView key="a" testID="days" />, [30, 20]],
  [
    'leaves out an inset that a parent has applied',
    <AppliedEdges key="b" edges={['top']}>
      <ScrollView testID="days" />
    </AppliedEdges>,
    [0, 20],
  ],
  [
    'adds no insets with "never"',
    <ScrollView key="c" testID="days" contentInsetAdjustmentBehavior="never" />,
    [0, 0],
  ],
])('a scroll view %s', (_, view, expected) => {
  render(page(view));
  const paddings = { paddingTop: 0, paddingBottom: 0 };
  for (const { props } of screen.getByTestId('days').findAll(() => true))
    for (const name of ['paddingTop', 'paddingBottom'] as const)
      paddings[name] ||= StyleSheet.flatten(props.style)?.[name] ?? 0;
  expect(Object.values(paddings)).toEqual(expected);
});

/** The shadow's opacity at this scroll offset. */
function shadowAt(y: number) {
  fireEvent.scroll(screen.getByTestId('days'), { nativeEvent: { contentOffset: { x: 0, y } } });
  return StyleSheet.flatten(screen.getByTestId('scroll-shadow').props.style).opacity;
}

test('the shadow is shown as long as content is scrolled below the header', () => {
  render(
    page(
      <ScrollView shadow testID="days">
        <Text>March 1</Text>
      </ScrollView>,
    ),
  );
  expect([1, 300, 0, 1, -5].map(shadowAt)).toEqual([1, 1, 0, 1, 0]);
});

test('a shadow that is turned on again in the middle of the content is shown', () => {
  const draw = (shadow: boolean) => page(<ScrollView shadow={shadow} testID="days" />);
  render(draw(true));
  expect(shadowAt(300)).toBe(1);
  screen.rerender(draw(false));
  screen.rerender(draw(true));
  expect(shadowAt(301)).toBe(1);
});

test.each([
  ['right below the header', 56, 1],
  ['further down', 80, 0],
])('its own shadow, %s', (_, top, shadows) => {
  /** Sets the vertical position that a view reports. */
  const lieAt = (y: number, view?: object | null) =>
    Object.assign(view ?? {}, {
      measureInWindow: (tell: (x: number, y: number) => void) => tell(0, y),
    });
  const Content = () => {
    const root = useScreenRef();
    return (
      <ScrollView
        testID="days"
        ref={(view) => void lieAt(top, view)}
        onLayout={() => lieAt(56, root?.current)}
      />
    );
  };
  render(
    page(
      <ScreenContextProvider>
        <Content />
      </ScreenContextProvider>,
    ),
  );
  fireEvent(screen.getByTestId('days'), 'layout');
  expect(screen.queryAllByTestId('scroll-shadow')).toHaveLength(shadows);
});
