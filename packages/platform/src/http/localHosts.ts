import { buildSettings } from '../build/settings';

const isLocal = buildSettings.serviceEnvironment === 'local';
const thisPort = () => globalThis.location?.port || '4400';
const host = /((?:[\w-]+\.)+localhost)/.source;

/**
 * The app writes "https://" before each of its hosts. In builds for the local service those hosts
 * end in `localhost`, and one port of this machine answers for them all.
 */
export function reachableUrl(url: string, port = thisPort()): string {
  if (!isLocal) return url;
  return url.replace(new RegExp(`^https://${host}(?=[/?#]|$)`), `http://$1:${port}`);
}

/** The same for all addresses that a text holds, such as a script that the app runs in a page. */
export const reachableText = (text: string, port = thisPort()) =>
  isLocal
    ? text.replace(new RegExp(`https://${host}(?![\\w.:-])`, 'g'), `http://$1:${port}`)
    : text;

/** The reverse: the addresses in a text as the app knows them. */
export const appText = (text: string, port = thisPort()) =>
  isLocal ? text.replace(new RegExp(`http://${host}:${port}(?!\\d)`, 'g'), 'https://$1') : text;
