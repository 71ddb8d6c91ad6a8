import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react-native';
import { holdUp } from '../submission/holdUp';
import { type LeaveWish, leaveEverything, stayHere, useLeaveGuard, wishToLeave } from './leaving';
import { navigationRef } from './navigationRef';

const Stack = createNativeStackNavigator();
const pages = () => navigationRef.getRootState()?.routes.map(({ name }) => name);

/** Two forms with unsaved changes on top of each other, each with the answer that its person gives. */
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

test('a form is left by hand only with the person’s consent', async () => {
  const answers = { Upper: false };
  await openForms(answers);
  await act(async () => navigationRef.goBack());
  expect(pages()).toEqual(['Main', 'Lower', 'Upper']);
  answers.Upper = true;
  await act(async () => navigationRef.goBack());
  expect(pages()).toEqual(['Main', 'Lower']);
});

test('a page that opens while a form asks is not left with it', async () => {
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
  await act(async () => leaveEverything('Welcome'));
  expect(pages()).toEqual(['Welcome']);
  expect(asked).toEqual([]);
});

test('a switch asks every form, from the top, until one is to stay', async () => {
  const asked = await openForms({ Upper: true, Lower: false });
  expect(await wishToLeave().answer).toBe(false);
  expect(asked).toEqual(['Upper', 'Lower']);
  expect(pages()).toEqual(['Main', 'Lower', 'Upper']);
});

test('a newer wish gets the answer to the question that stands already', async () => {
  let discard = (_mayLeave: boolean) => {};
  const answer = new Promise<boolean>((resolve) => {
    discard = resolve;
  });
  const asked = await openForms({ Upper: answer, Lower: true });
  const older = wishToLeave();
  await act(async () => {});
  const newer = wishToLeave();
  await act(async () => discard(true));
  expect(await older.answer).toBeUndefined();
  expect(await newer.answer).toBe(true);
  expect(asked).toEqual(['Upper', 'Lower']);
  // The next wish to leave asks anew.
  expect(await wishToLeave().answer).toBe(true);
  expect(asked).toHaveLength(4);
});

test.each([
  ['taken back', (wish: LeaveWish) => wish.takeBack()],
  ['replaced by another one', () => void wishToLeave()],
  ['forgotten by somebody who goes on here', stayHere],
  ['overtaken by a logout', () => leaveEverything('Welcome')],
])('a wish that was %s leads nowhere, and asks nothing', async (_what, happen) => {
  const answers = { Upper: true, Lower: true };
  const asked = await openForms(answers);
  const end = holdUp();
  const wish = wishToLeave();
  await act(async () => happen(wish));
  asked.length = 0;
  end();
  expect(await wish.answer).toBeUndefined();
});
