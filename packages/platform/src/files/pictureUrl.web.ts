import { reachableUrl } from '../http/localHosts';
import { simulatedFiles } from './simulatedFiles';

/** One address for each picture, so that an image doesn't load again when it is redrawn. */
const addresses = new WeakMap<Uint8Array, string>();

export function pictureUrl(url: string): string {
  const content = simulatedFiles.get()[url];
  if (!content) return reachableUrl(url);
  const address = addresses.get(content) ?? URL.createObjectURL(new Blob([content.slice()]));
  addresses.set(content, address);
  return address;
}
