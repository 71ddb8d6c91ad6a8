import type { Http } from './http';
import { reachableUrl } from './localHosts';
import { network } from './simulatedNetwork';

const slowness = 2000;

export const http: Http = {
  async fetch(url, init) {
    const lost = () => new TypeError('Network request failed');
    if (network.get() === 'off') throw lost();
    if (network.get() === 'slow') await new Promise((resolve) => setTimeout(resolve, slowness));
    const address = reachableUrl(url, globalThis.location?.port ?? '4400');
    try {
      return network.answerer
        ? await network.answerer(new Request(address, init))
        : await fetch(address, init);
    } catch (error) {
      // Each browser words a lost connection its own way; the app knows the phone's words.
      if ((error as Error).name === 'TypeError') throw lost();
      throw error;
    }
  },
};
