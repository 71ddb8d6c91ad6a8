import { deviceSimulator } from '@ledgora/platform';
import { createStack } from '@ledgora/platform/stack';
import { NavigationContainer } from '@react-navigation/native';
import { act, render, waitFor } from '@testing-library/react-native';
import { usePreload } from './usePreload';

afterEach(() => deviceSimulator.reset());

const Stack = createStack();

test('sheets are preloaded once, when `skip` has ended, even if one load fails', async () => {
  const failing = jest.fn(async () => {
    throw new Error('offline');
  });
  const loading = jest.fn(async () => {});
  const loaders = [failing, loading];
  function Screen({ skip }: { skip: boolean }) {
    usePreload(loaders, { skip });
    return null;
  }
  const app = (skip: boolean) => (
    <NavigationContainer>
      <Stack.Navigator>
        <Stack.Screen name="Home">{() => <Screen skip={skip} />}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>
  );
  const settle = () => act(() => new Promise((resolve) => setTimeout(resolve, 50)));

  const { rerender } = render(app(true));
  await settle();
  expect(loading).not.toHaveBeenCalled();

  for (const skip of [false, true, false]) {
    rerender(app(skip));
    await settle();
  }
  await waitFor(() => expect(loading).toHaveBeenCalled());
  expect(failing).toHaveBeenCalledTimes(1);
  expect(loading).toHaveBeenCalledTimes(1);
});
