import { I18nContext, I18nManager } from '@ledgora/i18n';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import { useFormGuard } from '.';

const Stack = createNativeStackNavigator();
const Main = () => null;
const page = () => navigationRef.getCurrentRoute()?.name;

test.each([
  ['can be undone is left without a word', true, [], 'Main'],
  ['can’t be undone says so, and is left the second time', false, ['It stays'], 'Form'],
])('a form whose attempt %s', async (_what, isUndone, said, shown) => {
  const messages: string[] = [];
  let runs = 0;
  const Form = () => {
    useFormGuard({
      hasChanges: false,
      isSubmitting: false,
      undo: {
        isNeeded: true,
        async run() {
          runs += 1;
          return isUndone;
        },
        tellFailure: () => messages.push('It stays'),
      },
    });
    return null;
  };
  await render(
    <I18nContext value={new I18nManager({ locale: 'en-US', currency: 'usd' })}>
      <NavigationContainer
        ref={navigationRef as never}
        initialState={{ index: 1, routes: [{ name: 'Main' }, { name: 'Form' }] }}
      >
        <Stack.Navigator>
          <Stack.Screen name="Main" component={Main} />
          <Stack.Screen name="Form" component={Form} />
        </Stack.Navigator>
      </NavigationContainer>
    </I18nContext>,
  );
  await act(async () => navigationRef.goBack());
  expect(page()).toBe(shown);
  expect(messages).toEqual(said);
  if (isUndone) return;

  // The user has seen the failure, and may leave after another try.
  await act(async () => navigationRef.goBack());
  expect(page()).toBe('Main');
  expect([runs, messages]).toEqual([2, said]);
});
