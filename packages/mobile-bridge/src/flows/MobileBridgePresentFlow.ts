import { safePromise } from '../rpc/safePromise';
import { MobileBridgeModalScreen } from '../screens/MobileBridgeModalScreen';
import type { MobileBridgeScreenStack } from '../screens/MobileBridgeScreenStack';
import { MobileBridgeStandardEvent } from '../types/events';
import type { Modal, ModalNavigation } from '../types/page';
import {
  type Flow,
  type FlowClient,
  leaveTop,
  moveWebView,
  nothingIfLate,
  stayAt,
  track,
} from './flow';
import { NewScreen } from './NewScreen';

/** Every modal can get further pages. */
export const ModalNavigationRoot: ModalNavigation = {
  page: 0,
  navigation: 'PUSH',
  onAppear: async () => {},
  onDisappear: async () => {},
};

/** The page has opened a modal. */
export class MobileBridgePresentFlow implements Flow {
  constructor(
    private readonly client: FlowClient,
    private readonly pathname: string,
    private readonly modal: Modal,
    private readonly dismissFromNative: (pathname: string) => unknown,
    private readonly stack: MobileBridgeScreenStack,
    private readonly onAppear: () => Promise<unknown>,
  ) {}

  async run() {
    const { client, pathname, modal, stack } = this;
    const report = { pathname, errorOrigin: 'present-flow' };
    const former = await leaveTop(client, stack, report);
    if (!former) return;
    const { options } = former;
    const opened = new NewScreen(() => this.dismissFromNative(pathname));
    const stay = () =>
      stayAt(client, stack, former, async () => {
        await safePromise(async () => modal.onDisappear?.());
        if (modal.routable) client.goBack();
      });
    const place = await opened.openFrom(former, stack, (listeners) => {
      former.mobileBridge.presentScreen({
        ...listeners,
        webviewClientId: client.id,
        modal: true,
        fullScreen: modal.fullScreen ?? false,
        pullToRefreshEnabled: options.pullToRefreshEnabled,
        disableLoaderTimeout: options.disableLoaderTimeout,
      });
      former.setOpacity(0);
    });
    if (!place) return stay();

    const next = new MobileBridgeModalScreen(
      client.id,
      pathname,
      place.tag,
      place.mobileBridge,
      options,
      modal,
      ModalNavigationRoot,
      client.state.fabricSupportEnabled.peek(),
    );
    opened.become(next);
    const isMoved = await moveWebView(client, former, next, report);
    former.setOpacity(1);
    if (!isMoved) {
      // The new screen shows the error until the user leaves it.
      await opened.isLeft;
      return stay();
    }
    track(client, MobileBridgeStandardEvent.PRESENT_MODAL, pathname);
    // Only the first page takes it over: on any other, its links would wait for a modal that has closed.
    const isFirst = stack.size() === 1;
    if (isFirst && former.pathname === pathname && modal.routable) former.modal = modal;
    stack.push(next);
    try {
      await nothingIfLate(this.onAppear());
    } finally {
      setTimeout(client.transitionToIdle, 400);
    }
  }
}
