import { alert } from '../alert/alert';
import { reachableUrl } from '../http/localHosts';
import { parseUrl } from '../parseUrl';
import type { Linking } from './linking';
import { links } from './simulatedLinks';

const ownSchemes = ['com.vendrix.banking:', 'com.vendrix.ledgora:'];
const pages = ['http:', 'https:'];
/** Most computers have no app for these, and their browsers ask about it over and over. */
const onlyOnPhones = ['tel:', 'sms:'];

const schemeOf = (url: string) => parseUrl(url)?.protocol;
const canOpen = (url: string) =>
  [...ownSchemes, ...pages, ...onlyOnPhones, 'mailto:', 'market:'].includes(schemeOf(url) ?? '');
const record = (what: string) => links.opened.set([...links.opened.get(), what]);

export const linking: Linking = {
  async openURL(url) {
    const scheme = schemeOf(url) ?? '';
    if (!canOpen(url)) throw new Error(`No app can open "${scheme || url}".`);
    record(url);
    if (ownSchemes.includes(scheme)) links.follow(url);
    else if (scheme === 'market:') alert('App store', 'A phone opens this app in its store here.');
    else if (onlyOnPhones.includes(scheme)) alert('Another app', `A phone opens "${url}" here.`);
    else if (scheme === 'mailto:') globalThis.location?.assign(url);
    else globalThis.open?.(reachableUrl(url), '_blank', 'noopener');
  },
  async getInitialURL() {
    const page = globalThis.location;
    return links.launchedBy.get() ?? (page && page.pathname !== '/' ? page.href : null);
  },
  async openSettings() {
    record('settings:');
    alert('Settings', 'A phone opens its settings for this app here. The simulator has them too.');
  },
  async sendIntent(action) {
    record(action);
    alert('Another app', `A phone opens "${action}" here.`);
  },
  addEventListener(_type, listener) {
    links.listeners.add(listener);
    return { remove: () => void links.listeners.delete(listener) };
  },
  listenerCount: () => links.listeners.size,
  removeAllListeners: () => links.listeners.clear(),
};
