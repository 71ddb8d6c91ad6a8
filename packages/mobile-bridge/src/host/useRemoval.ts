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
 * screens, the uppermost one asks about unsaved changes: everything else that closes a screen has asked already.
 */
export function useRemoval(options: RemovalOptions) {
  const { client, isOpenedByBridge, isRoot } = options;
  const isHandled = useRef(false);
  const { addListener } = options.mobileBridge;

  const hold = useEffectEvent(async (removal: Parameters<Parameters<typeof addListener>[1]>[0]) => {
    const { beforeRemove, mobileBridge } = options;
    const { action } = removal.data;
    const unsaved = action.type === 'RESET' ? client.flowManager.screenManager.unsaved : [];
    if (isHandled.current || !(isOpenedByBridge || unsaved.length > 0)) return;
    isHandled.current = true;
    if (mobileBridge.isResettingNavigation()) return;
    removal.preventDefault();
    const staysAsItIs =
      unsaved.length > 0 &&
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
    for (const screen of unsaved) screen.discardChanges();
    await safePromise(async () => beforeRemove?.());
    mobileBridge.dispatch(action);
    // A form of the app below may stay open. This screen has lost its web view, so it closes all the same.
    if (action.type === 'RESET') mobileBridge.goBack();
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
