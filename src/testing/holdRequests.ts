import type { Service } from '@ledgora/local-service';
import { deviceSimulator } from '@ledgora/platform';

/** Holds the requests with this text in their address or body until the test calls `letGo`. */
export function holdRequests(service: Service, text: string) {
  let count = 0;
  let letGo = () => {};
  const isFree = new Promise<void>((resolve) => {
    letGo = resolve;
  });
  deviceSimulator.network.connect(async (request) => {
    if (`${request.url} ${await request.clone().text()}`.includes(text)) {
      count++;
      await isFree;
    }
    return service.fetch(request);
  });
  return { count: () => count, letGo };
}
