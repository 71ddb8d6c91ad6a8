import { createService, received } from '@ledgora/local-service';
import { debugStore } from '@ledgora/observability';
import { deviceSimulator, keyStore } from '@ledgora/platform';
import { initializeObservability } from '../../app/observability/initializeObservability';
import * as events from './businessEvents';

const edge = 'http://events.ledgora.localhost';
let service: ReturnType<typeof createService>;
const settled = () => new Promise((resolve) => setTimeout(resolve, 10));
const payloads = async (count: number) =>
  (await received(service, 'events', count)).map(({ payload }) => payload);

beforeAll(initializeObservability);
beforeEach(() => {
  service = createService();
  deviceSimulator.network.connect(service.fetch);
});

// Must run first: the install id is cached once it has been read.
test('an event is sent without the install id, unless it requires one', async () => {
  const broken = jest.spyOn(keyStore, 'getItem').mockRejectedValue(new Error('locked'));
  events.reportMFAPushCodeReceived({});
  const setting = { pushMobile: true, notificationType: 'CARD' };
  await expect(events.reportNotificationSettingUpdate(setting)).resolves.toBeUndefined();
  expect(await payloads(1)).toHaveLength(1);
  broken.mockRestore();
  await events.reportNotificationSettingUpdate(setting);
  expect((await payloads(2))[1]).toMatchObject({
    device_id: expect.stringMatching(/^[\da-f-]{36}$/),
    push_mobile: true,
    identity_uuid: 'unknown',
    shop_id: 0,
  });
});

test('missing ids get the placeholder that each event expects', async () => {
  const noIds = {};
  events.reportMFAPushCodeFormOpened(noIds);
  events.reportExternalAccountLink({ ...noIds, actionResult: 'cancelled' });
  events.reportViewAccountNumbers({ ...noIds, duration: 1.25, status: 'timeout' });
  events.reportCreateTransfer({
    shopId: '12',
    businessId: '34',
    sessionId: '',
    transferSuccess: false,
    originatedTransferId: 'none',
    amount: 12.5,
    payeeId: '9',
    payeeType: 'payee',
    errorMessage: 'no funds',
  });
  const common = {
    timestamp: expect.any(Number),
    platform: 'Android',
    system_version: '15',
    build_id: '1.0.0-local',
  };
  expect(await payloads(4)).toEqual([
    { ...common, identity_uuid: 'unknown', shop_id: 0, business_id: 'unknown' },
    {
      ...common,
      identity_uuid: 'unknown',
      shop_id: null,
      business_id: null,
      session_id: 'unknown',
      action_result: 'cancelled',
    },
    {
      ...common,
      shop_id: null,
      business_id: null,
      session_id: '',
      duration: 1.25,
      status: 'error',
    },
    {
      ...common,
      shop_id: 12,
      business_id: 34,
      session_id: 'unknown',
      action_success: false,
      amount: 12.5,
      payee_id: 9,
      payee_type: 'payee',
      error: 'no funds',
    },
  ]);
});

test('the feed reports what the user saw, for how long, and only the start of an error message', async () => {
  const feed = { identityUuid: 'u', businessId: '34', sessionId: 's', feedRequestIdentifier: 'f' };
  const item = { ...feed, analyticsKey: 'k', itemId: 'i', position: 0 };
  events.reportNowFeedLoaded({
    ...feed,
    items: [{ analyticsKey: 'k', itemId: 'i', position: 0 }],
    durationMs: 12.6,
    isRefetch: false,
    hadError: false,
  });
  events.reportNowFeedItemViewSession({
    ...item,
    viewStartedAt: 1000,
    viewEndedAt: 4500,
    endReason: 'unmounted',
  });
  events.reportNowFeedItemInteraction({
    ...item,
    interactionType: 'action_cancelled',
    errorMessage: 'x'.repeat(300),
  });
  expect(await payloads(3)).toMatchObject([
    { items: '[{"analyticsKey":"k","itemId":"i","position":0}]', item_count: 1, duration_ms: 13 },
    { duration_ms: 3500, end_reason: 'unmounted' },
    { error_message: 'x'.repeat(256) },
  ]);
});

test.each([
  [400, 1],
  [429, 0],
])('an event refused with %i leaves %i errors in the log', async (status, logged) => {
  const answer = JSON.stringify({ status, text: 'unknown field' });
  await service.fetch(new Request(`${edge}/answer`, { method: 'PUT', body: answer }));
  debugStore.clearEvents();
  events.reportMFAPushCodeReceived({});
  await settled();
  expect(debugStore.events.value.filter(({ title }) => title.includes('Velotrax'))).toHaveLength(
    logged,
  );
});
