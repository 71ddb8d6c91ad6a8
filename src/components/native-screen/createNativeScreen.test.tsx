import { KitTestRoot } from '@ledgora/design-kit/testing';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import {
  navigationRef,
  RegisteredRoutesContext,
  type RouteRecord,
  useResultNavigation,
} from '#core/navigation';
import { createNativeScreen, type NativeScreenProps } from '.';

const answers = ['{"action":"captured"}', 'captured', undefined];
const Camera = ({ params, onFinish }: NativeScreenProps) => (
  <>
    <Text>{params.presentationStyle}</Text>
    {answers.map((answer) => (
      <Text key={String(answer)} onPress={() => onFinish(answer)}>{`answer ${answer}`}</Text>
    ))}
  </>
);
const route: RouteRecord = {
  id: 'ledgora:camera',
  name: 'Camera',
  component: createNativeScreen('Camera', async () => Camera),
  navigationType: 'modal',
  presentationStyle: 'fullScreenModal',
  title: { en: 'Camera' },
};

const received = jest.fn();
function Home() {
  // The test's pages are no routes of the app.
  const { navigateWithResult } = useResultNavigation() as unknown as {
    navigateWithResult(name: string): Promise<unknown>;
  };
  return <Text onPress={() => void navigateWithResult('Camera').then(received)}>open</Text>;
}

const Stack = createNativeStackNavigator();

test.each([
  [answers[0], { action: 'captured' }],
  [answers[1], null],
  [answers[2], null],
])('a native screen that answers %s returns %j', async (answer, result) => {
  received.mockClear();
  await render(
    <KitTestRoot>
      <RegisteredRoutesContext value={[route]}>
        <NavigationContainer ref={navigationRef as never}>
          <Stack.Navigator>
            <Stack.Screen name="Home" component={Home} />
            <Stack.Screen name="Camera" component={route.component} />
          </Stack.Navigator>
        </NavigationContainer>
      </RegisteredRoutesContext>
    </KitTestRoot>,
  );
  await fireEvent.press(screen.getByText('open'));
  await screen.findByText('fullScreenModal');
  await fireEvent.press(screen.getByText(`answer ${answer}`));
  await waitFor(() => expect(received).toHaveBeenCalledWith(result));
  expect(navigationRef.getCurrentRoute()?.name).toBe('Home');
});
