import { buildSettings } from '../build/settings';

/**
 * The app writes "https://" before each of its hosts. In builds for the local service those hosts
 * end in `ledgora.localhost`, and one port of this machine answers for them all.
 */
export function reachableUrl(url: string, port = globalThis.location?.port || '4400'): string {
  if (buildSettings.serviceEnvironment !== 'local') return url;
  return url.replace(
    /^https:\/\/((?:[\w-]+\.)*ledgora\.localhost)(?=[/?#]|$)/,
    `http://$1:${port}`,
  );
}
