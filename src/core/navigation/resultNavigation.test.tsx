import { ThemeProvider, valtrioTheme } from '@ledgora/design-tokens';
import { NavigationContainer, StackActions } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { resetNavigation } from './leaving';
import { navigationRef } from './navigationRef';

/** The test's pages are no routes of the app. */
interface Results {
  navigateWithResult(name: string): Promise<unknown>;
  goBackWithResult(result: object): void;
  replaceWithResult(name: string, params: undefined, result: object): void;
}
const on: Record<string, Results> = {};
let useResults: () => unknown;
const page = (name: string) => () => {
  on[name] = useResults() as Results;
  return <Text>{name}</Text>;
};
const pages = { Home: page('Home'), Pick: page('Pick'), Done: page('Done'), Main: page('Main') };
const Stack = createNativeStackNavigator();

// The module is loaded once, by the first screen that uses it. Android may recreate the whole app after that.
beforeAll(async () => {
  const app = await render(
    <NavigationContainer ref={navigationRef as never}>{null}</NavigationContainer>,
  );
  useResults = (await import('./resultNavigation')).useResultNavigation;
  await app.unmount();
});

beforeEach(() => {
  jest.useFakeTimers();
  render(
    <NavigationContainer ref={navigationRef as never}>
      <Stack.Navigator>
        {Object.entries(pages).map(([name, component]) => (
          <Stack.Screen key={name} name={name} component={component} />
        ))}
      </Stack.Navigator>
    </NavigationContainer>,
    { wrapper: (props) => <ThemeProvider theme={valtrioTheme} {...props} /> },
  );
});

const ask = (name = 'Pick') => {
  const results: unknown[] = [];
  act(() => {
    on.Home?.navigateWithResult(name).then((result) => results.push(result));
  });
  return results;
};
const push = (name: string) => act(() => navigationRef.dispatch(StackActions.push(name)));
const names = () => navigationRef.getRootState()?.routes.map(({ name }) => name);
const settled = () => act(async () => jest.advanceTimersByTime(1000));
const current = () => navigationRef.getCurrentRoute()?.name as string;

test('a result reaches the caller once its screen is back and its animation has ended', async () => {
  const results = ask();
  act(() => on.Pick?.goBackWithResult({ id: '7' }));
  await act(async () => {});
  expect([current(), results]).toEqual(['Home', []]);
  await settled();
  expect(results).toEqual([{ id: '7' }]);
});

test('the caller gets null if the user leaves, a newer request replaces this one, or the page doesn’t exist', async () => {
  const left = ask();
  act(() => navigationRef.goBack());
  const first = ask();
  const second = ask();
  const nowhere = ask('Nowhere');
  await settled();
  expect([left, first, second, nowhere]).toEqual([[null], [null], [], [null]]);
  act(() => navigationRef.goBack());
  await settled();
  expect(second).toEqual([null]);
});

test('after a switch to another business during the animation the caller gets null', async () => {
  const results = ask();
  act(() => on.Pick?.goBackWithResult({ id: '7' }));
  act(() => resetNavigation('Main'));
  await settled();
  expect(results).toEqual([null]);
});

test('a user who goes back during the animation still gets the result', async () => {
  push('Home');
  const results = ask();
  act(() => on.Pick?.goBackWithResult({ id: '7' }));
  act(() => navigationRef.goBack());
  expect(names()).toEqual(['Home']);
  await settled();
  expect(results).toEqual([{ id: '7' }]);
});

test('a result is delivered after the screen that replaced the answering one has closed', async () => {
  const results = ask();
  act(() => on.Pick?.replaceWithResult('Done', undefined, { done: true }));
  await settled();
  expect([current(), results]).toEqual(['Done', []]);
  act(() => navigationRef.goBack());
  await settled();
  expect(results).toEqual([{ done: true }]);
});

test('a screen that finishes its work after it was closed closes nothing', async () => {
  ask();
  const closed = on.Pick;
  act(() => navigationRef.goBack());
  ask('Done');
  act(() => closed?.goBackWithResult({ late: true }));
  await settled();
  expect(current()).toBe('Done');
  expect(screen.getByText('Done')).toBeTruthy();
});

test('a covered screen that finishes closes itself, and nothing above it', async () => {
  const results = ask();
  const asked = on.Pick;
  push('Done');
  act(() => asked?.goBackWithResult({ id: '7' }));
  expect(names()).toEqual(['Home', 'Done']);
  act(() => navigationRef.goBack());
  await settled();
  expect(results).toEqual([{ id: '7' }]);

  push('Pick');
  const unasked = on.Pick;
  push('Home');
  act(() => unasked?.replaceWithResult('Done', undefined, { id: '8' }));
  expect(names()).toEqual(['Home', 'Done', 'Home']);
});

test('a screen that was opened without a request doesn’t answer for another of the same name', async () => {
  const results = ask();
  push('Pick');
  act(() => on.Pick?.goBackWithResult({ id: 'from the upper one' }));
  await settled();
  expect([names(), results]).toEqual([['Home', 'Pick'], []]);
});
