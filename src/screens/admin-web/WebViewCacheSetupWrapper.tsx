import { afterInteractions } from '@ledgora/platform';
import { useAtom } from 'jotai';
import { type ComponentType, type PropsWithChildren, useEffect, useState } from 'react';
import { useRootBusinessPublicUuid } from '#core/business';
import { isWebViewWantedState } from './webViewDemand';

/** Leaves the network to the first screens' own requests. */
const QUIET_DELAY = 2000;

/**
 * Preloads web views after the first screen has been drawn, or as soon as the user opens an admin
 * page.
 */
export function WebViewCacheSetupWrapper({ children }: PropsWithChildren) {
  const [isWanted, setWanted] = useAtom(isWebViewWantedState);
  const hasBusiness = useRootBusinessPublicUuid() !== undefined;
  useEffect(() => {
    if (isWanted || !hasBusiness) return;
    let callOff = () => {};
    const timer = setTimeout(() => {
      callOff = afterInteractions(() => setWanted(true));
    }, QUIET_DELAY);
    return () => {
      clearTimeout(timer);
      callOff();
    };
  }, [isWanted, hasBusiness, setWanted]);

  const [Setup, setSetup] = useState<ComponentType>();
  useEffect(() => {
    if (!isWanted) return;
    import('./WebViewCacheSetup').then(
      ({ WebViewCacheSetup }) => setSetup(() => WebViewCacheSetup),
      () => setWanted(false),
    );
  }, [isWanted, setWanted]);

  return (
    <>
      {children}
      {Setup && <Setup />}
    </>
  );
}
