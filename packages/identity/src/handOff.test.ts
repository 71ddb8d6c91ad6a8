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
  setting.dropAnswers('/login/webview', 2);
  for (const attempt of [1, 2]) {
    expect(await handOver()).toEqual({ hasFailed: true, hasWaited: false });
    expect(setting.count('POST /login/webview')).toBe(attempt);
  }
  expect(await handOver()).toEqual({ hasFailed: false, hasWaited: false });

  const answer = deviceSimulator.network.answerer();
  let refusals = 1;
  deviceSimulator.network.connect(async (request) =>
    request.url.includes('/login/webview?') && refusals-- > 0
      ? new Response('{}', { status: 429 })
      : (answer?.(request) ?? Response.error()),
  );
  expect(await handOver()).toEqual({ hasFailed: true, hasWaited: false });
  expect(await handOver()).toEqual({ hasFailed: false, hasWaited: true });
});
