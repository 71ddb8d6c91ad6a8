import { VendrixWebViewNativeModule } from '@ledgora/platform/web-view';
import { useEffect, useEffectEvent, useRef } from 'react';
import { safePromise } from '../rpc/safePromise';
import type { MobileBridgeScreenHost } from '../types/host';
import type { MobileBridgeClient } from '../types/members';

interface RemovalOptions {
  client: MobileBridgeClient;
  mobileBridge: MobileBridgeScreenHost;
  /** The bridge has opened this screen, and has to be called before it is removed. */
  isOpenedByBridge: boolean;
  isRoot: boolean;
  beforeRemove?(): Promise<void>;
}

/**
 * Delays the removal of a screen until the web view has moved out of it. Before a link or a notification replaces all
 * screens, it asks about unsaved changes: everything else that closes a screen has asked already.
 */
export function useRemoval(options: RemovalOptions) {
  const { client, isOpenedByBridge, isRoot } = options;
  const isHandled = useRef(false);
  const { addListener } = options.mobileBridge;

  const hold = useEffectEvent(async (removal: Parameters<Parameters<typeof addListener>[1]>[0]) => {
    const { beforeRemove, mobileBridge } = options;
    const asksFirst = mobileBridge.dirty && removal.data.action.type === 'RESET';
    if (isHandled.current || !(isOpenedByBridge || asksFirst)) return;
    isHandled.current = true;
    if (mobileBridge.isResettingNavigation()) return;
    removal.preventDefault();
    const staysAsItIs =
      asksFirst &&
      (await new Promise<boolean>((resolve) =>
        mobileBridge.showUnsavedChangesAlert({
          onKeepEditing: () => resolve(true),
          onDiscard: () => resolve(false),
        }),
      ));
    if (staysAsItIs) {
      isHandled.current = false;
      return;
    }
    await safePromise(async () => beforeRemove?.());
    mobileBridge.dispatch(removal.data.action);
    // A screen below may stay for its own unsaved changes. This one has lost its web view, so it closes all the same.
    if (removal.data.action.type === 'RESET') mobileBridge.goBack();
  });
  useEffect(() => addListener('beforeRemove', (removal) => void hold(removal)), [addListener]);

  const close = useEffectEvent(() => {
    const { mobileBridgeStack, pendingNavigation } = client.flowManager.screenManager;
    const isModalRoot = mobileBridgeStack?.peek()?.isPagedModalRoot;
    if (!isHandled.current && isModalRoot && !pendingNavigation.peek())
      void safePromise(async () => options.beforeRemove?.());
    // Parked, the view stays alive for the next screen.
    if (isRoot) void safePromise(() => VendrixWebViewNativeModule.park(client.id));
  });
  useEffect(() => () => close(), []);
}
