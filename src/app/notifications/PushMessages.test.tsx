import { deviceSimulator } from '@ledgora/platform';
import { act, screen, waitFor } from '@testing-library/react-native';
import { openInApp } from '#testing';

test('an opened notification is reported with who opened it, and with what it says of itself', async () => {
  const { service } = await openInApp('Main', { screen: 'Wallet' });
  await screen.findByText('Payroll');
  const opened = async () => {
    const events = await service.fetch(new Request('http://events.ledgora.localhost/'));
    return (await events.json())
      .filter(({ schema_id }: { schema_id: string }) => schema_id.includes('notification_opened'))
      .map(({ payload }: { payload: object }) => payload);
  };

  await act(async () => deviceSimulator.push.open({ data: { push_code: '123456' } }));
  await waitFor(async () => expect(await opened()).toHaveLength(1));

  const [event] = await opened();
  expect(event).toMatchObject({
    identity_uuid: service.world.person('owner@harbor.example')?.sub,
    shop_id: expect.any(Number),
    business_id: expect.stringMatching(/./),
    device_id: expect.stringMatching(/./),
  });
  expect(event).not.toHaveProperty('notification_type');
  expect(event).not.toHaveProperty('shop_domain');
});
