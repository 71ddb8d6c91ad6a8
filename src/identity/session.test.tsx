import { deviceSimulator } from '@ledgora/platform';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { useGetTimelineV3Query } from '#api/banking/transactions';
import { useIdentityContext } from '#core/account';
import { renderInApp } from '#testing';
import { useFullLogout } from './logout/useFullLogout';
import { use2FA } from './step-up/use2FA';

function Session() {
  const { account, identityClient } = useIdentityContext();
  const { fullLogout } = useFullLogout();
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const { data, refetch, error } = useGetTimelineV3Query();
  return (
    <>
      <Text>{account?.email ?? 'nobody'}</Text>
      <Text>{tfaEnabled ? 'two steps' : 'one step'}</Text>
      <Text>{data ? 'data' : (error?.message ?? 'waiting')}</Text>
      <Text onPress={fullLogout}>Leave</Text>
      <Text onPress={() => tfaSetupAlert()}>Secure</Text>
      <Text onPress={() => void refetch().catch(() => {})}>Again</Text>
      <Text
        onPress={() => {
          if (account)
            identityClient.eventCoordinator.emitEvent({
              type: 'accountKickout',
              error: { account } as never,
            });
        }}
      >
        Kick out
      </Text>
    </>
  );
}

const press = (text: string) => fireEvent.press(screen.getByText(text));
type Service = Awaited<ReturnType<typeof renderInApp>>['service'];
function controls({ world }: Service) {
  const owner = world.person('owner@harbor.example');
  if (!owner) throw new Error('No owner');
  return world.controls(owner);
}

test('a full logout asks first, and ends the session everywhere', async () => {
  await renderInApp(<Session />);
  await screen.findByText('data');
  press('Leave');
  fireEvent.press(screen.getByText('Cancel'));
  expect(screen.getByText('owner@harbor.example')).toBeOnTheScreen();

  press('Leave');
  expect(screen.getByText('Log out of owner@harbor.example?')).toBeOnTheScreen();
  fireEvent.press(screen.getByText('Log out'));
  await waitFor(() => expect(screen.queryByText('owner@harbor.example')).toBeNull());
});

test('several kick-outs make one dialog and one logout', async () => {
  await renderInApp(<Session />);
  press('Kick out');
  press('Kick out');
  expect(screen.getAllByText("You've been logged out")).toHaveLength(1);
  press('OK');
  await waitFor(() => expect(screen.queryByText('owner@harbor.example')).toBeNull());
});

test('a request that needs a fresh proof asks the phone for a code', async () => {
  const { service } = await renderInApp(<Session />);
  await screen.findByText('data');
  controls(service).stepUp = 'push';
  press('Again');
  expect(await screen.findByText('Authentication in progress')).toBeOnTheScreen();
});

test('two-step authentication is set up in the browser, for the same person only', async () => {
  await renderInApp(<Session />, { as: 'solo' });
  press('Secure');
  fireEvent.press(screen.getByText('Set up'));
  expect(await screen.findByText('two steps')).toBeOnTheScreen();

  deviceSimulator.login.set({ email: 'owner@harbor.example', password: 'ledgora' });
  press('Secure');
  fireEvent.press(screen.getByText('Set up'));
  expect(await screen.findByText("Email doesn't match")).toBeOnTheScreen();
  expect(screen.getByText('solo@harbor.example')).toBeOnTheScreen();
});
