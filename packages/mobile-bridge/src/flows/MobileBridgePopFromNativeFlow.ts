import type { MobileBridgeScreenStack } from '../screens/MobileBridgeScreenStack';
import { MobileBridgeStandardEvent } from '../types/events';
import { type Flow, type FlowClient, moveWebView, track } from './flow';

/** The app has closed a screen by itself. */
export class MobileBridgePopFromNativeFlow implements Flow {
  constructor(
    private readonly stack: MobileBridgeScreenStack,
    private readonly client: FlowClient,
  ) {}

  async run() {
    const { client, stack } = this;
    client.state.webViewState.value = 'popping';
    const leaving = this.pop();
    if (!leaving) return;
    await leaving.takeSnapshot();
    // More screens may be closing by now.
    const top = stack.getAll().findLast(({ isGone }) => !isGone);
    void moveWebView(client, leaving, top, {
      pathname: leaving.pathname,
      errorOrigin: 'pop-from-native',
    });
  }

  /** Called again for each further screen that closes while the flow runs. */
  pop() {
    const leaving = this.stack.pop();
    const pathname = this.stack.peek()?.pathname;
    track(this.client, MobileBridgeStandardEvent.PAGE_POPPED_FROM_NATIVE, pathname);
    return leaving;
  }
}
