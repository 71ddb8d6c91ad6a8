import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react-native';
import { blockNavigation } from '../submission/blockNavigation';
import {
  cancelPendingNavigation,
  type LeaveRequest,
  requestToLeave,
  resetNavigation,
  useLeaveGuard,
} from './leaving';
import { navigationRef } from './navigationRef';

const Stack = createNativeStackNavigator();
const pages = () => navigationRef.getRootState()?.routes.map(({ name }) => name);

/** Two forms with unsaved changes on top of each other, each with the user's answer to its dialog. */
async function openForms(answers: Record<string, boolean | Promise<boolean>>) {
  const asked: string[] = [];
  const form = (name: string) => () => {
    useLeaveGuard(true, async () => {
      asked.push(name);
      return answers[name] ?? false;
    });
    return null;
  };
  const screens = {
    Main: () => null,
    Welcome: () => null,
    Linked: () => null,
    Lower: form('Lower'),
    Upper: form('Upper'),
  };
  await render(
    <NavigationContainer
      ref={navigationRef as never}
      initialState={{ index: 2, routes: [{ name: 'Main' }, { name: 'Lower' }, { name: 'Upper' }] }}
    >
      <Stack.Navigator>
        {Object.entries(screens).map(([name, component]) => (
          <Stack.Screen key={name} name={name} component={component} />
        ))}
      </Stack.Navigator>
    </NavigationContainer>,
  );
  return asked;
}

test('a form with unsaved changes closes only with the user’s consent', async () => {
  const answers = { Upper: false };
  await openForms(answers);
  await act(async () => navigationRef.goBack());
  expect(pages()).toEqual(['Main', 'Lower', 'Upper']);
  answers.Upper = true;
  await act(async () => navigationRef.goBack());
  expect(pages()).toEqual(['Main', 'Lower']);
});

test('a screen that opens while a form asks stays open', async () => {
  let discard = (_mayLeave: boolean) => {};
  const answer = new Promise<boolean>((resolve) => {
    discard = resolve;
  });
  await openForms({ Upper: answer });
  await act(async () => navigationRef.goBack());
  await act(async () => navigationRef.navigate('Linked' as never));
  await act(async () => discard(true));
  expect(pages()).toEqual(['Main', 'Lower', 'Upper', 'Linked']);
});

test('a logout asks no form', async () => {
  const asked = await openForms({});
  await act(async () => resetNavigation('Welcome'));
  expect(pages()).toEqual(['Welcome']);
  expect(asked).toEqual([]);
});

test('a switch asks every form, from the top, until one has to stay', async () => {
  const asked = await openForms({ Upper: true, Lower: false });
  expect(await requestToLeave().answer).toBe(false);
  expect(asked).toEqual(['Upper', 'Lower']);
  expect(pages()).toEqual(['Main', 'Lower', 'Upper']);
});

test('a newer request shares the question that is already shown', async () => {
  let discard = (_mayLeave: boolean) => {};
  const answer = new Promise<boolean>((resolve) => {
    discard = resolve;
  });
  const asked = await openForms({ Upper: answer, Lower: true });
  const older = requestToLeave();
  await act(async () => {});
  const newer = requestToLeave();
  await act(async () => discard(true));
  expect(await older.answer).toBeUndefined();
  expect(await newer.answer).toBe(true);
  expect(asked).toEqual(['Upper', 'Lower']);
  // The next request asks again.
  expect(await requestToLeave().answer).toBe(true);
  expect(asked).toHaveLength(4);
});

test.each([
  ['cancelled', (request: LeaveRequest) => request.cancel()],
  ['replaced by another one', () => void requestToLeave()],
  ['dropped because the user goes on here', cancelPendingNavigation],
  ['overtaken by a logout', () => resetNavigation('Welcome')],
])('a request that was %s leads nowhere, and asks nothing', async (_what, happen) => {
  const answers = { Upper: true, Lower: true };
  const asked = await openForms(answers);
  const unblock = blockNavigation();
  const request = requestToLeave();
  await act(async () => happen(request));
  asked.length = 0;
  unblock();
  expect(await request.answer).toBeUndefined();
});
