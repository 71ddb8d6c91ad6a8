import { isModalScreen, type MobileBridgeScreenStack } from '../screens/MobileBridgeScreenStack';
import { MobileBridgeStandardEvent } from '../types/events';
import { type Flow, type FlowClient, moveWebView, nothingIfLate, track } from './flow';

/** The app closes a modal by itself. */
export class MobileBridgeDismissFromNativeFlow implements Flow {
  constructor(
    private readonly pathname: string,
    private readonly stack: MobileBridgeScreenStack,
    private readonly client: FlowClient,
  ) {}

  async run() {
    const { client, pathname, stack } = this;
    const leaving = stack.peek();
    if (!leaving) return;
    await leaving.takeSnapshot();
    stack.pop();
    const top = stack.peek();
    leaving.setOpacity(0);
    await moveWebView(client, leaving, top, { pathname, errorOrigin: 'dismiss-from-native' });
    const { modal } = leaving;
    if (modal?.onDisappear) await nothingIfLate(modal.onDisappear());
    top?.flushNavBar();
    if (isModalScreen(leaving) && modal?.routable) client.goBack();
    track(client, MobileBridgeStandardEvent.DIMISS_FROM_NATIVE, pathname);
  }
}
