import { createService, received } from '@ledgora/local-service';
import { deviceSimulator } from '@ledgora/platform';
import { telemetry } from './telemetry.android';

test('the phone sends each measurement once, and makes no request without new ones', async () => {
  const service = createService();
  deviceSimulator.network.connect(service.fetch);
  await telemetry.setup({
    metricsConfig: {
      serviceName: 'cofferly',
      environment: 'production',
      exportInterval: 10,
      defaultAttributes: { os: 'android' },
    },
  });

  await telemetry.emitDoubleCounter('logins', 1, { way: 'push' });
  await telemetry.emitDoubleCounter('logins', 2, { way: 'push' });
  await telemetry.emitDoubleHistogram('ms', 12.5, {});
  await telemetry.emitDoubleGauge('open', 3, {});
  await telemetry.forceFlush();
  await telemetry.forceFlush();
  await telemetry.emitDoubleCounter('logins', 4, {});
  await telemetry.forceFlush();

  const way = { key: 'way', value: { stringValue: 'push' } };
  const serviceName = { key: 'service.name', value: { stringValue: 'cofferly' } };
  const resource = { attributes: expect.arrayContaining([serviceName]) };
  const first = [
    { name: 'logins', sum: { dataPoints: [{ asDouble: 3, attributes: [way] }] } },
    { name: 'ms', histogram: { dataPoints: [{ count: 1, sum: 12.5 }] } },
    { name: 'open', gauge: { dataPoints: [{ asDouble: 3 }] } },
  ];
  const second = [{ name: 'logins', sum: { dataPoints: [{ asDouble: 4 }] } }];
  expect(await received(service, 'metrics', 2)).toMatchObject([
    { resourceMetrics: [{ resource, scopeMetrics: [{ metrics: first }] }] },
    { resourceMetrics: [{ scopeMetrics: [{ metrics: second }] }] },
  ]);
});

test('measurements are sent later if there is no connection', async () => {
  const names: string[] = [];
  let isReachable = false;
  deviceSimulator.network.connect(async (request) => {
    if (!isReachable) throw new TypeError('No reception');
    const [{ scopeMetrics }] = (await request.json()).resourceMetrics;
    names.push(scopeMetrics[0].metrics[0].name);
    return new Response('{}');
  });
  await telemetry.emitDoubleCounter('before', 1, {});
  await telemetry.forceFlush().catch(() => {});
  isReachable = true;
  await telemetry.emitDoubleCounter('after', 1, {});
  await telemetry.forceFlush();
  expect(names).toEqual(['before', 'after']);
});

test('measurements that the service can’t process don’t hold up the others', async () => {
  const names: string[] = [];
  deviceSimulator.network.connect(async (request) => {
    const [{ scopeMetrics }] = (await request.json()).resourceMetrics;
    const { name } = scopeMetrics[0].metrics[0];
    names.push(name);
    return new Response('{}', { status: name === 'damaged' ? 500 : 200 });
  });
  for (const name of ['damaged', 'sound']) {
    await telemetry.emitDoubleCounter(name, 1, {});
    await telemetry.forceFlush().catch(() => {});
  }
  expect(names).toEqual(['damaged', 'sound']);
});
