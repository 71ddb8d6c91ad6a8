import { fireEvent, render, screen } from '@testing-library/react-native';
import { useMemo } from 'react';
import { Pressable, Text } from 'react-native';
import {
  InteractionTracking,
  NavigationHandler,
  type TrackedInteraction,
  type TrackingProps,
  useTracking,
  withInteractionCallback,
} from './index';

const Row = withInteractionCallback(Pressable, {
  onPress: { componentType: 'Cell', interactionType: 'Press' },
  onLongPress: { componentType: 'Cell', interactionType: 'LongPress' },
});

function Field({ onChange, ...tracking }: TrackingProps & { onChange(): void }) {
  const { trackOnClear } = useTracking(
    { onClear: { componentType: 'Text', interactionType: 'Clear', componentValue: 'own' } },
    { debounceMs: 1000 },
  );
  return (
    <Pressable
      onPress={() => {
        trackOnClear(tracking, { eventDetailsSensitive: '{}' });
        onChange();
      }}
    >
      <Text>Clear</Text>
    </Pressable>
  );
}

test('interactions are reported to the watchers with the name of the screen', () => {
  jest.useFakeTimers();
  const seen: TrackedInteraction[] = [];
  const pressed = jest.fn();
  function Page() {
    const configuration = useMemo(
      () => ({
        interactionWatchers: [
          {
            processInteraction: (interaction: TrackedInteraction) => void seen.push(interaction),
            processNavigation() {},
          },
        ],
      }),
      [],
    );
    return (
      <InteractionTracking configuration={configuration}>
        <Row
          trackingName="CardRow"
          trackingContext={{ componentValue: 'virtual' }}
          onPress={pressed}
        >
          <Text>Card</Text>
        </Row>
        <Row trackingName="Quiet" disableTracking onPress={pressed}>
          <Text>Quiet</Text>
        </Row>
        <Field trackingName="Search" onChange={pressed} />
      </InteractionTracking>
    );
  }
  const { unmount } = render(<Page />);
  NavigationHandler.onNavigationOccurred({ routes: [{ name: 'Cards' }] });
  fireEvent(screen.getByText('Card'), 'longPress');
  for (const text of ['Card', 'Quiet', 'Clear', 'Clear']) fireEvent.press(screen.getByText(text));
  jest.runAllTimers();

  expect(pressed).toHaveBeenCalledTimes(4);
  expect(seen).toEqual([
    {
      screenName: 'Cards',
      componentType: 'Cell',
      interactionType: 'Press',
      componentName: 'CardRow',
      componentValue: 'virtual',
    },
    {
      screenName: 'Cards',
      componentType: 'Text',
      interactionType: 'Clear',
      componentName: 'Search',
      componentValue: 'own',
      metadata: { eventDetailsSensitive: '{}' },
    },
  ]);

  unmount();
  jest.useRealTimers();
});
