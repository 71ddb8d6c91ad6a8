import { ThemeProvider, valtrioTheme } from '@ledgora/design-tokens';
import { NavigationContainer, StackActions } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { navigationRef } from './navigationRef';

/** The test's pages are no routes of the app. */
interface Results {
  navigateWithResult(name: string): Promise<unknown>;
  goBackWithResult(result: object): void;
  replaceWithResult(name: string, params: undefined, result: object): void;
}
const on: Record<string, Results> = {};
let useResultNavigation: () => unknown;
const page = (name: string) => () => {
  on[name] = useResultNavigation() as Results;
  return <Text>{name}</Text>;
};
const pages = { Home: page('Home'), Pick: page('Pick'), Done: page('Done') };
const Stack = createNativeStackNavigator();

const open = () =>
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
beforeAll(async () => {
  useResultNavigation = () => ({});
  const first = open();
  // As in the app: screens load when a container stands already, and Android may take that one down.
  ({ useResultNavigation } = await import('./resultNavigation'));
  first.unmount();
});
beforeEach(() => {
  jest.useFakeTimers();
  open();
});

const ask = (name = 'Pick') => {
  const results: unknown[] = [];
  act(() => {
    on.Home?.navigateWithResult(name).then((result) => results.push(result));
  });
  return results;
};
const settled = () => act(async () => jest.advanceTimersByTime(1000));
const current = () => navigationRef.getCurrentRoute()?.name as string;

test('a choice reaches the screen that asked, once that screen is back and still', async () => {
  const results = ask();
  act(() => on.Pick?.goBackWithResult({ id: '7' }));
  await act(async () => {});
  expect([current(), results]).toEqual(['Home', []]);
  await settled();
  expect(results).toEqual([{ id: '7' }]);
});

test('leaving, asking again and a page that does not exist all answer null', async () => {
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

test('a screen that replaced the answered one keeps the answer until the person leaves it', async () => {
  const results = ask();
  act(() => on.Pick?.replaceWithResult('Done', undefined, { done: true }));
  await settled();
  expect([current(), results]).toEqual(['Done', []]);
  act(() => navigationRef.goBack());
  await settled();
  expect(results).toEqual([{ done: true }]);
});

test('a screen that was closed while it worked closes nothing', async () => {
  ask();
  const closed = on.Pick;
  act(() => navigationRef.goBack());
  ask('Done');
  act(() => closed?.goBackWithResult({ late: true }));
  await settled();
  expect(current()).toBe('Done');
  expect(screen.getByText('Done')).toBeTruthy();
});

const push = (name: string) => act(() => navigationRef.dispatch(StackActions.push(name)));
const names = () => navigationRef.getRootState()?.routes.map(({ name }) => name);

test('a covered screen that finishes takes itself away, and nothing above it', async () => {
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

test('a page that nobody asked doesn’t answer for one of the same name', async () => {
  const results = ask();
  push('Pick');
  act(() => on.Pick?.goBackWithResult({ id: 'from the upper one' }));
  await settled();
  expect([names(), results]).toEqual([['Home', 'Pick'], []]);
});
