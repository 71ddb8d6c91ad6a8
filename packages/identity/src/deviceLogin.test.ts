import { mapDeviceAuthorizationVerifyResponse } from './network/deviceAuthorizationOutcome';
import { createIdentitySetting } from './testClient';

const tokenRequests = 'POST /oauth/token grant_type=urn';

async function waitingDevice() {
  const setting = createIdentitySetting();
  setting.signInAs('owner');
  const owner = setting.startApp();
  const account = await owner.login({ loginPrompt: true });
  const client = setting.startApp();
  const logged: string[] = [];
  client.addIdentityAnalyticEventListener(({ observeLogPayload }) => {
    if (observeLogPayload) logged.push(observeLogPayload.message);
  });
  const device = await client.loginWithDevice();
  jest.useFakeTimers();
  return { ...setting, owner, account, client, device, logged };
}
afterEach(() => jest.useRealTimers());

test('a device is signed in as the user who confirms its code', async () => {
  const { owner, account, client, device, count, logged } = await waitingDevice();
  expect(logged).toContain('Device authorization request success');
  const signedIn = device.checkForAuthorization();
  await jest.advanceTimersByTimeAsync(10_000);
  expect(count(tokenRequests)).toBe(2);

  expect(await owner.approveDeviceAuthorization(account, 'WRONG')).toEqual({ type: 'not_found' });
  const approval = await owner.approveDeviceAuthorization(account, device.userCode);
  expect(approval).toMatchObject({ type: 'approved', destinationName: 'Ledgora' });
  await jest.advanceTimersByTimeAsync(5000);
  expect((await signedIn).email).toBe('owner@harbor.example');
  expect(await client.getLoggedInAccounts()).toHaveLength(1);
  expect(await owner.approveDeviceAuthorization(account, device.userCode)).toEqual({
    type: 'not_found',
  });
});

test('a refused code ends the login', async () => {
  const { device, service } = await waitingDevice();
  const outcome = expect(device.checkForAuthorization()).rejects.toEqual({ type: 'access_denied' });
  service.world.devices.deny(device.userCode);
  await jest.advanceTimersByTimeAsync(5000);
  await outcome;
});

test('the device retries for two minutes if responses are lost', async () => {
  const { device, dropAnswers } = await waitingDevice();
  dropAnswers('/oauth/token');
  let failure: unknown;
  device.checkForAuthorization().catch((reason) => {
    failure = reason;
  });
  await jest.advanceTimersByTimeAsync(24 * 5000);
  expect(failure).toBeUndefined();
  await jest.advanceTimersByTimeAsync(5000);
  expect(failure).toMatchObject({ type: 'unknown_failure' });
});

test('a confirmed code still signs in if the next response is lost', async () => {
  const { owner, account, device, dropAnswers, count } = await waitingDevice();
  await owner.approveDeviceAuthorization(account, device.userCode);
  dropAnswers('/oauth/userinfo', 3);
  const signedIn = device.checkForAuthorization();
  await jest.advanceTimersByTimeAsync(15_000);
  expect((await signedIn).email).toBe('owner@harbor.example');
  expect(count(tokenRequests)).toBe(1);
});

test('after the login has been cancelled, no more requests are sent', async () => {
  const { device, count } = await waitingDevice();
  void device.checkForAuthorization();
  await jest.advanceTimersByTimeAsync(5000);
  device.stopPendingAuthorization();
  await jest.advanceTimersByTimeAsync(60_000);
  expect(count(tokenRequests)).toBe(1);
});

test.each([
  [200, {}, { type: 'approved', destinationName: '', deviceAuthorizationRequestId: '' }],
  [400, { error: 'invalid_request' }, { type: 'invalid_user_code' }],
  [403, { error: 'session_too_old' }, { type: 'session_too_old' }],
  [403, { error: 'invalid_request' }, { type: 'unknown_failure', status: 403 }],
  [430, {}, { type: 'unknown_failure', status: 430 }],
  [502, {}, { type: 'server_error', status: 502 }],
])('an approval with the response %d %j', (status, body, outcome) => {
  expect(mapDeviceAuthorizationVerifyResponse(status, body)).toEqual(outcome);
});
