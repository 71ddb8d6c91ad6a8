import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react-native';
import { leaveEverything, mayLeaveEverything, useLeaveGuard } from './leaving';
import { navigationRef } from './navigationRef';

const Stack = createNativeStackNavigator();
const pages = () => navigationRef.getRootState()?.routes.map(({ name }) => name);

/** Two forms with unsaved changes on top of each other, each with the answer that its person gives. */
async function openForms(answers: Record<string, boolean>) {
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

test('a logout asks no form', async () => {
  const asked = await openForms({});
  await act(async () => leaveEverything('Welcome'));
  expect(pages()).toEqual(['Welcome']);
  expect(asked).toEqual([]);
});

test('a switch asks every form, from the top, until one is to stay', async () => {
  const asked = await openForms({ Upper: true, Lower: false });
  expect(await mayLeaveEverything()).toBe(false);
  expect(asked).toEqual(['Upper', 'Lower']);
  expect(pages()).toEqual(['Main', 'Lower', 'Upper']);
});
