import { deviceSimulator } from '@ledgora/platform';
import { waitFor } from '@testing-library/react-native';
import { openInApp } from '#testing';

test('a native screen works on the shop and business of the app, with its access', async () => {
  const { service } = await openInApp('Main', undefined, { business: 'Harbor Coffee' });
  const { context } = deviceSimulator.nativeSide;
  await waitFor(() => expect(context().business.businessName).toBe('Harbor Coffee'));

  const shopApiHost = context().shopApiHost ?? '';
  const answer = await service.fetch(
    new Request(`https://${shopApiHost}/admin/api/unstable/graphql`, {
      method: 'POST',
      headers: { authorization: `Bearer ${await context().getAccessToken?.()}` },
      body: JSON.stringify({ query: '{ shop { name } }' }),
    }),
  );
  expect(await answer.json()).toMatchObject({ data: { shop: { name: 'Harbor Coffee' } } });
});
