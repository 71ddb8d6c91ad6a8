import { deviceInfo } from '@ledgora/platform';

test('phones with a "®" or an accent in their names can send their user agent', () => {
  Object.assign(deviceInfo, { model: 'INCO AIR®', deviceId: 'é1' });
  const { userAgentForAPI, userAgentForVelotrax } = require('./userAgents');
  for (const agent of [userAgentForAPI(), userAgentForVelotrax()])
    expect(agent).toMatch(/^[ -~]+$/);
});
