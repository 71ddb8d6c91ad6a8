import type { Http } from './http';
import { reachableUrl } from './localHosts';

export const http: Http = {
  async fetch(url, init) {
    try {
      return await fetch(reachableUrl(url, globalThis.location?.port ?? '4400'), init);
    } catch (error) {
      // Each browser words a lost connection its own way; the app knows the phone's words.
      if ((error as Error).name === 'TypeError') throw new TypeError('Network request failed');
      throw error;
    }
  },
};
