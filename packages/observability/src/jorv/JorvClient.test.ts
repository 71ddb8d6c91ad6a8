/*
 * Tests which events the client hands to its listener, and which ids are found in a screen's
 * parameters. Events and errors are collected in two lists, so a test can check their order and
 * that nothing else was reported.
 */
import { commerceObjectIdsFromScreenParams, JorvClient, type JorvEvent } from '../index';

function startClient() {
  const client = new JorvClient({
    application: 'Ledgora Mobile',
    platform: 'android',
    applicationVersion: '1.2.3',
  });
  const events: JorvEvent[] = [];
  const errors: unknown[] = [];
  client.setEventListener({
    onEvent: (event) => events.push(event),
    onError: ({ error }) => errors.push(error),
  });
  return { client, events, errors };
}

test('an interaction refers to the latest view of its screen', () => {
  const { client, events } = startClient();
  client.trackScreenView({ screenName: 'Timeline', eventCreatedAt: 1 });
  client.setViewport({ width: 390.9, height: 844.4 });
  client.trackScreenView({ screenName: 'Timeline', eventCreatedAt: 2 });
  client.trackScreenView({ screenName: 'Wallet' });
  client.trackInteraction({
    screenName: 'Timeline',
    componentType: 'Button',
    interactionType: 'Press',
    trackingName: 'Search',
  });
  // The gap skips the view of Wallet. It lies between the second Timeline view and the press, and
  // shows that the screen's name decides, not the last view overall.
  const [first, second, , press] = events;
  // This view came before setViewport, so it has no size. The second has 390.9 rounded down to
  // 390.
  expect(first?.payload).toMatchObject({ commerceObjectIds: [], viewPortWidth: undefined });
  expect(second?.payload).toMatchObject({ viewPortWidth: 390, viewPortHeight: 844 });
  expect(first?.payload.pageViewToken).not.toBe(second?.payload.pageViewToken);
  expect(press).toMatchObject({
    type: 'interaction',
    payload: {
      pageViewToken: second?.payload.pageViewToken,
      screenViewTimestamp: 2,
      interactionElementName: 'Search',
    },
  });
});

test('an interaction on a screen that was never shown is an error', () => {
  const { client, events, errors } = startClient();
  client.trackInteraction({
    screenName: 'Settings',
    componentType: 'Button',
    interactionType: 'Press',
    trackingName: 'Logout',
  });
  expect(events).toEqual([]);
  expect(errors).toEqual([
    new Error('Screen view token not found for screen name: Settings. Tracking name: Logout.'),
  ]);
});

test('commerce objects are found in the parameters down to the fourth level', () => {
  const gid = (type: string) => `gid://vendrix/${type}/1`;
  const screenParams = {
    order: gid('Order'),
    list: [gid('Order'), gid('OrderTransaction'), gid('Shop'), null],
    shopScope: gid('Product'),
    a: { b: { c: { d: { customer: gid('Customer'), e: { product: gid('Product') } } } } },
  };
  // The second order is a duplicate, OrderTransaction and Shop aren't tracked types, and shopScope
  // is skipped. The customer lies in the object at depth 4, which is still searched; the product
  // in `e` is at depth 5.
  expect(commerceObjectIdsFromScreenParams({ screenParams })).toEqual([
    gid('Order'),
    gid('Customer'),
  ]);
});
