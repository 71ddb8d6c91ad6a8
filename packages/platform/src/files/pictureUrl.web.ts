import { reachableUrl } from '../http/localHosts';
import { simulatedFiles } from './simulatedFiles';

/** One address for each content: an image that is drawn again doesn't load again. */
const addresses = new WeakMap<Uint8Array, string>();

export function pictureUrl(url: string): string {
  const content = simulatedFiles.get()[url];
  if (!content) return reachableUrl(url);
  const address = addresses.get(content) ?? URL.createObjectURL(new Blob([content.slice()]));
  addresses.set(content, address);
  return address;
}
