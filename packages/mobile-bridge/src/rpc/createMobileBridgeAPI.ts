import type { BaseWebViewClient } from '../types/client';
import { MobileBridgeErrorEvent } from '../types/events';
import type { AdminWebviewMembers, AnalyticsMembers, PageApi } from '../types/members';
import type { Endpoint } from './createEndpoint';
import { createWebViewEndpoint, readEnvelope } from './createWebViewEndpoint';

type Client = Pick<
  BaseWebViewClient,
  'addLoadFailedListener' | 'addLoadStartedListener' | 'postMessage' | 'setMessageListener'
> &
  Pick<AdminWebviewMembers, 'onMessage'> &
  AnalyticsMembers;

/** Connects the app's and the page's functions. The page calls `ready` once it can be called, and gets the API. */
export function createMobileBridgeAPI(
  client: Client,
  api: PageApi,
  onReady: (register: (api: PageApi) => Promise<void>) => void,
) {
  let channel = connect();

  /** A page's functions end with it: the next page gets a new channel. */
  function connect() {
    const next = createWebViewEndpoint({
      postMessage: client.postMessage,
      onTerminate() {
        channel = connect();
      },
    });
    next.endpoint.expose({
      ready() {
        void registerMobileBridgeAPI(api);
        onReady(registerMobileBridgeAPI);
      },
    });
    return next;
  }

  async function registerMobileBridgeAPI(api: PageApi) {
    try {
      await channel.endpoint.call('register', api);
    } catch {
      client.analytics.peek()?.trackEvent({
        type: MobileBridgeErrorEvent.ERROR_REGISTERING_MOBILE_BRIDGE_API,
        payload: { errorOrigin: 'createMobileBridgeAPI' },
      });
    }
  }

  client.addLoadStartedListener(() => channel.endpoint.terminate());
  client.addLoadFailedListener(() => channel.endpoint.terminate());
  client.setMessageListener((text) => {
    if (readEnvelope(text)) void channel.onMessage(text);
    else client.onMessage(text);
  });

  return {
    /** Calls the present page. */
    call: (...call: Parameters<Endpoint['call']>) => channel.endpoint.call(...call),
    registerMobileBridgeAPI,
  };
}
