import { canonicalisePathname, cleanedPathname } from '../addresses/canonicalTargets';
import { MobileBridgeModalScreen } from '../screens/MobileBridgeModalScreen';
import { MobileBridgePageScreen } from '../screens/MobileBridgePageScreen';
import type { MobileBridgeScreenStack, StackScreen } from '../screens/MobileBridgeScreenStack';
import { MobileBridgeStandardEvent } from '../types/events';
import type { ModalNavigation } from '../types/page';
import { type Flow, type FlowClient, leaveTop, moveWebView, stayAt, track } from './flow';
import { NewScreen } from './NewScreen';

/** Opens a screen for the page to which the web view is about to navigate. */
export class MobileBridgePushFlow implements Flow {
  constructor(
    private readonly client: FlowClient,
    private readonly pathname: string,
    private readonly stack: MobileBridgeScreenStack,
    private readonly popFromNative: () => unknown,
    /** Given for the next page of a modal that has several. */
    private readonly modalNavigation?: ModalNavigation,
  ) {}

  async run() {
    const { client, pathname, stack, modalNavigation } = this;
    const former = await leaveTop(client, stack, { pathname, errorOrigin: 'push-flow' });
    if (!former) return;
    const { options } = former;
    const opened = new NewScreen(this.popFromNative);
    const stay = () => stayAt(client, stack, former, () => modalNavigation?.onDisappear(1));
    const place = await opened.openFrom(former, stack, (listeners) =>
      former.mobileBridge.pushScreen({
        ...listeners,
        webviewClientId: client.id,
        modal: modalNavigation !== undefined,
        pullToRefreshEnabled: options.pullToRefreshEnabled,
        disableLoaderTimeout: options.disableLoaderTimeout,
        path: canonicalisePathname(pathname),
        pathname: cleanedPathname(pathname),
      }),
    );
    if (!place) return stay();
    const next = this.createScreen(former, place.tag, place.mobileBridge);
    opened.become(next);
    if (!(await moveWebView(client, former, next))) {
      // The new screen shows the error until the user leaves it.
      await opened.isLeft;
      return stay();
    }
    stack.push(next);
    track(client, MobileBridgeStandardEvent.PAGE_PUSHED, pathname);
  }

  private createScreen(
    former: StackScreen,
    tag: number,
    host: StackScreen['mobileBridge'],
  ): StackScreen {
    const { client, pathname, modalNavigation } = this;
    const place = [client.id, pathname, tag, host, former.options] as const;
    const isMovedById = client.state.fabricSupportEnabled.peek();
    if (modalNavigation)
      return new MobileBridgeModalScreen(...place, former.modal, modalNavigation, isMovedById);
    const screen = new MobileBridgePageScreen(...place, isMovedById);
    if (former instanceof MobileBridgePageScreen && former.titleBar?.nextNavigationHidden)
      screen.setTitleBar({ title: '', navigationHidden: true });
    return screen;
  }
}
