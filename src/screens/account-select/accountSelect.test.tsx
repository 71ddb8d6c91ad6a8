import { deviceSimulator } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import { openInApp } from '#testing';

const openSheet = (options?: Parameters<typeof openInApp>[2]) =>
  openInApp(
    'AccountSelectSheet',
    {
      type: 'source',
      accountTypes: ['externalAccount'],
      select: { type: 'externalAccount', accountId: '9104' },
    },
    options,
  );
const connect = async () =>
  fireEvent.press(await screen.findByRole('button', { name: 'Connect a bank account' }));

test('x', async () => {
  await openSheet();
  await connect();
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).not.toBe('AccountSelectSheet'));
});
