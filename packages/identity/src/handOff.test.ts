import { deviceSimulator } from '@ledgora/platform';
import { asPage, createIdentitySetting } from './testClient';

const admin = 'https://admin.ledgora.localhost';

test('web views are signed in without retries or delays, unless the service is overloaded', async () => {
  const setting = createIdentitySetting({ retryBackoffConfig: { baseDelayMs: 1000 } });
  setting.signInAs('owner');
  const client = setting.startApp();
  const account = await client.login({ loginPrompt: true });
  const handOver = async () => {
    const start = performance.now();
    const hasFailed = await client
      .authenticateWebviews(account, 'admin', 'web.login.webview', admin, '/', asPage)
      .then(
        () => false,
        () => true,
      );
    return { hasFailed, hasWaited: performance.now() - start > 900 };
  };
  const answer = deviceSimulator.network.answerer();
  const failures = [503, 503];
  deviceSimulator.network.connect(async (request) => {
    const status = request.url.includes('/login/webview?') && failures.shift();
    return status ? new Response('{}', { status }) : (answer?.(request) ?? Response.error());
  });
  for (const left of [1, 0]) {
    expect(await handOver()).toEqual({ hasFailed: true, hasWaited: false });
    expect(failures).toHaveLength(left);
  }
  expect(await handOver()).toEqual({ hasFailed: false, hasWaited: false });

  failures.push(429);
  expect(await handOver()).toEqual({ hasFailed: true, hasWaited: false });
  expect(await handOver()).toEqual({ hasFailed: false, hasWaited: true });
});
