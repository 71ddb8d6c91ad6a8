import { answerWithin } from '@ledgora/platform';
import { safePromise } from '../rpc/safePromise';
import type { MobileBridgeScreen } from '../screens/MobileBridgeScreen';
import type { MobileBridgeScreenStack, StackScreen } from '../screens/MobileBridgeScreenStack';
import type { BaseWebViewClient } from '../types/client';
import type { MobileBridgeEventType } from '../types/events';
import { MobileBridgeErrorEvent } from '../types/events';
import type { ScreenOptions } from '../types/host';
import type { AdminStateMembers, AnalyticsMembers } from '../types/members';

/** Moves a client's web view from one screen of the app to another. */
export interface Flow {
  run(): Promise<void>;
  /** The navigation that the flow waits for has ended. */
  finishedNavigation?(): void;
}

export type FlowClient = BaseWebViewClient & AnalyticsMembers & AdminStateMembers;

export const track = (
  { analytics }: AnalyticsMembers,
  type: MobileBridgeEventType,
  pathname?: string,
  errorOrigin?: string,
) => analytics.peek()?.trackEvent({ type, payload: { pathname, errorOrigin } });

/** Moves the web view to another screen; returns whether it worked. */
export async function moveWebView(
  client: FlowClient,
  from: MobileBridgeScreen,
  to: MobileBridgeScreen | undefined,
  report?: { pathname: string; errorOrigin: string },
): Promise<boolean> {
  try {
    await from.transportTo(to);
    return true;
  } catch {
    client.state.webViewState.value = 'errorTransporting';
    if (report)
      track(client, MobileBridgeErrorEvent.ERROR_TRANSPORTING, report.pathname, report.errorOrigin);
    return false;
  }
}

/** Takes a snapshot for the screen that loses the web view, and returns that screen if there is one. */
export async function leaveTop(
  client: FlowClient,
  stack: MobileBridgeScreenStack,
  report: { pathname: string; errorOrigin: string },
): Promise<StackScreen | undefined> {
  const top = stack.peek();
  if (top?.tag !== undefined) {
    // Not of another site: it could delay the snapshot, and the screen returns with its own page.
    if (client.isTrusted(client.pageUrl())) await top.takeSnapshot();
    return top;
  }
  const type = MobileBridgeErrorEvent.TRANSPORT_VIEW_REACT_TAG_NOT_FOUND;
  track(client, type, report.pathname, report.errorOrigin);
  return undefined;
}

/** Goes on in the former screen, since the new one has closed before it got the web view. */
export async function stayAt(
  client: FlowClient,
  stack: MobileBridgeScreenStack,
  former: StackScreen,
  tellPage?: () => unknown,
) {
  // The first screen has closed too, and the client is being released.
  if (stack.isEmpty()) return;
  former.setOpacity(1);
  former.removeSnapshot();
  client.transitionToIdle();
  await safePromise(async () => tellPage?.());
}

const LONGEST_WAIT = 5000;

/** Resolves to undefined after a timeout, unless it is disabled for these screens. */
export const nothingIfLate = <Answer>(
  answer: Promise<Answer>,
  { disableLoaderTimeout }: ScreenOptions = {},
): Promise<Answer | undefined> =>
  disableLoaderTimeout ? answer : answerWithin(LONGEST_WAIT, answer);
