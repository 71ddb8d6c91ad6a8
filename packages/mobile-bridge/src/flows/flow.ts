import { answerWithin } from '@ledgora/platform';
import { safePromise } from '../rpc/safePromise';
import type { MobileBridgeScreen } from '../screens/MobileBridgeScreen';
import type { MobileBridgeScreenStack, StackScreen } from '../screens/MobileBridgeScreenStack';
import type { BaseWebViewClient } from '../types/client';
import type { MobileBridgeEventType } from '../types/events';
import { MobileBridgeErrorEvent } from '../types/events';
import type { ScreenOptions } from '../types/host';
import type { AdminStateMembers, AnalyticsMembers } from '../types/members';

/** One step of moving a client's web view between the app's screens. */
export interface Flow {
  run(): Promise<void>;
  /** What the flow waits for has come. */
  finishedNavigation?(): void;
}

export type FlowClient = BaseWebViewClient & AnalyticsMembers & AdminStateMembers;

export const track = (
  { analytics }: AnalyticsMembers,
  type: MobileBridgeEventType,
  pathname?: string,
  errorOrigin?: string,
) => analytics.peek()?.trackEvent({ type, payload: { pathname, errorOrigin } });

/** Moves the web view to another screen, and tells whether it worked. */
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

/** The screen that loses the web view keeps a picture of its page. None if there is no such screen. */
export async function leaveTop(
  client: FlowClient,
  stack: MobileBridgeScreenStack,
  report: { pathname: string; errorOrigin: string },
): Promise<StackScreen | undefined> {
  const top = stack.peek();
  if (top?.tag !== undefined) {
    // A page of another site could take as long as it likes, and the screen comes back with its own.
    if (client.mayTalk(client.pageUrl())) await top.takeSnapshot();
    return top;
  }
  const type = MobileBridgeErrorEvent.TRANSPORT_VIEW_REACT_TAG_NOT_FOUND;
  track(client, type, report.pathname, report.errorOrigin);
  return undefined;
}

/** The new screen has gone, and the web view was never there. */
export async function stayAt(
  client: FlowClient,
  stack: MobileBridgeScreenStack,
  former: StackScreen,
  tellPage?: () => unknown,
) {
  // The first screen has gone too, and the client is on its way to somebody else.
  if (stack.isEmpty()) return;
  former.setOpacity(1);
  former.removeSnapshot();
  client.transitionToIdle();
  await safePromise(async () => tellPage?.());
}

const LONGEST_WAIT = 5000;

/** Waits no longer than a moment, unless these screens wait for as long as it takes. */
export const nothingIfLate = <Answer>(
  answer: Promise<Answer>,
  { disableLoaderTimeout }: ScreenOptions = {},
): Promise<Answer | undefined> =>
  disableLoaderTimeout ? answer : answerWithin(LONGEST_WAIT, answer);
