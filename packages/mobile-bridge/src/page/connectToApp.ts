import type { Endpoint } from '../rpc/createEndpoint';
import { createWebViewEndpoint } from '../rpc/createWebViewEndpoint';

declare global {
  interface Window {
    ReactNativeWebView?: { postMessage(text: string): void };
  }
}

interface Channel {
  post(text: string): void;
  listen(listener: (text: string) => void): void;
}

const appChannel: Channel = {
  post: (text) => window.ReactNativeWebView?.postMessage(text),
  listen: (listener) =>
    document.addEventListener('message', (event) => listener((event as MessageEvent).data)),
};

interface PageFunctions {
  /** Receives the app's API. Retain it to call it after this function has returned. */
  register(api: any): unknown;
  /** Whether the page has fetched what it needs to show this path. */
  prefetch?(path: string): unknown;
}

/** Connects the page to the app: exposes the page's functions and reports that they can be called. */
export function connectToApp(functions: PageFunctions, channel = appChannel): Endpoint {
  const { endpoint, onMessage } = createWebViewEndpoint({ postMessage: channel.post });
  channel.listen((text) => void onMessage(text));
  endpoint.expose({ ...functions });
  void endpoint.call('ready');
  return endpoint;
}
