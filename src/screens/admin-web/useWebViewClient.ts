import { type MobileBridgeClient, useSignalValue } from '@ledgora/mobile-bridge';
import { useSetAtom } from 'jotai';
import { useLayoutEffect, useState } from 'react';
import { useOwnScreen } from '#core/navigation';
import { mobileBridgeManager } from './mobileBridgeManager';
import { isWebViewWantedState } from './webViewDemand';

/**
 * The web view with this id, or else one of the screen's own, which others get once the screen has
 * gone. None while nobody is known whose pages it could show; after a change of shop another one.
 */
export function useWebViewClient(
  id: string | undefined,
  hasAddress: boolean,
): MobileBridgeClient | undefined {
  const setup = useSignalValue(mobileBridgeManager.setup);
  const setWanted = useSetAtom(isWebViewWantedState);
  const { close } = useOwnScreen();
  const [client, setClient] = useState<MobileBridgeClient>();

  // Before the first frame, or the screen would be seen without its page.
  useLayoutEffect(() => {
    setWanted(true);
    if (!setup) return setClient(undefined);
    const known = id ? mobileBridgeManager.getWebViewClientById(id) : undefined;
    if (known) return setClient(known);
    // Its page went with its web view.
    if (id && !hasAddress) return close();
    const own = mobileBridgeManager.getWebViewClient();
    setClient(own);
    return () => mobileBridgeManager.releaseWebViewClient(own);
  }, [id, hasAddress, setup, setWanted, close]);
  return client;
}
