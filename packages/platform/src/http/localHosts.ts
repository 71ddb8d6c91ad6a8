import { buildSettings } from '../build/settings';

const isLocal = buildSettings.serviceEnvironment === 'local';
const thisPort = () => globalThis.location?.port || '4400';
const host = /((?:[\w-]+\.)+localhost)/.source;

/**
 * Converts the URL of a host for this build. In builds for the local service the hosts end in
 * `localhost`, and one port of this machine serves them all.
 */
export function reachableUrl(url: string, port = thisPort()): string {
  if (!isLocal) return url;
  return url.replace(new RegExp(`^https://${host}(?=[/?#]|$)`), `http://$1:${port}`);
}

/** Converts all URLs in a text, such as a script that the app runs in a page. */
export const reachableText = (text: string, port = thisPort()) =>
  isLocal
    ? text.replace(new RegExp(`https://${host}(?![\\w.:-])`, 'g'), `http://$1:${port}`)
    : text;

/** The reverse: converts the URLs in a text to those that the app uses. */
export const appText = (text: string, port = thisPort()) =>
  isLocal ? text.replace(new RegExp(`http://${host}:${port}(?!\\d)`, 'g'), 'https://$1') : text;
