import type { MobileBridgeClient } from '@ledgora/mobile-bridge';
import { useSignalValue } from '@ledgora/platform';
import { useSetAtom } from 'jotai';
import { useLayoutEffect, useState } from 'react';
import { useOwnScreen } from '#core/navigation';
import { mobileBridgeManager } from './mobileBridgeManager';
import { isWebViewWantedState } from './webViewDemand';

/**
 * Returns the web view with this id, or else one for this screen alone, which is released when the
 * screen closes. Undefined until a user and a shop are known; after a change of shop it is another
 * one.
 */
export function useWebViewClient(
  id: string | undefined,
  hasAddress: boolean,
): MobileBridgeClient | undefined {
  const setup = useSignalValue(mobileBridgeManager.setup);
  const setWanted = useSetAtom(isWebViewWantedState);
  const { close } = useOwnScreen();
  const [client, setClient] = useState<MobileBridgeClient>();

  // A layout effect, so that the screen is never drawn without its page.
  useLayoutEffect(() => {
    setWanted(true);
    if (!setup) return setClient(undefined);
    const known = id ? mobileBridgeManager.getWebViewClientById(id) : undefined;
    if (known) return setClient(known);
    // The page has been closed together with its web view.
    if (id && !hasAddress) return close();
    const own = mobileBridgeManager.getWebViewClient();
    setClient(own);
    return () => {
      const screens = own.flowManager.screenManager.mobileBridgeStack?.getAll() ?? [];
      mobileBridgeManager.releaseWebViewClient(own);
      // If the page has ended in a later screen, that one closes as well.
      for (const { mobileBridge } of screens.slice(1)) mobileBridge.goBack();
    };
  }, [id, hasAddress, setup, setWanted, close]);
  return client;
}
