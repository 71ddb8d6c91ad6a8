import { deviceSimulator } from '@ledgora/platform';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { openInApp } from '#testing';

test('reports have the current session’s ids, and none after a logout', async () => {
  const { service } = await openInApp('Settings');
  /** The ids in the reports of the screens since this one was last opened. */
  const idsSince = async (name: string): Promise<(string | undefined)[][]> => {
    const answer = await service.fetch(new Request('http://events.ledgora.localhost/'));
    const events: { schema_id: string; payload: Record<string, string> }[] = await answer.json();
    const views = events
      .filter(({ schema_id }) => schema_id.startsWith('jorv_mobile_screen_view/'))
      .map(({ payload }) => payload);
    const ids = views
      .slice(views.findLastIndex(({ screen_name }) => screen_name === name))
      .map((view) => [view.identity_id, view.session_token, view.banking_business_id]);
    return [...new Map(ids.map((one) => [one.join(), one])).values()];
  };
  const sub = (person: string) => service.world.person(`${person}@harbor.example`)?.sub;
  const aSession = expect.stringMatching(/^[\da-f-]{36}$/);
  await waitFor(async () =>
    expect(await idsSince('Settings')).toEqual([[sub('owner'), aSession, '5101']]),
  );
  const [[, formerSession] = []] = await idsSince('Settings');

  await fireEvent.press(await screen.findByText('Log out'));
  await fireEvent.press((await screen.findAllByText('Log out')).at(-1) as never);
  deviceSimulator.login.set({ email: 'solo@harbor.example', password: 'ledgora' });
  await fireEvent.press(await screen.findByText('Log in with Vendrix'));
  await waitFor(async () =>
    expect(await idsSince('Welcome')).toEqual([
      [undefined, undefined, undefined],
      [sub('solo'), aSession, undefined],
      [sub('solo'), aSession, '5201'],
    ]),
  );
  expect((await idsSince('Welcome')).flat()).not.toContain(formerSession);
});
