import { afterInteractions } from '@ledgora/platform';
import { useAtom } from 'jotai';
import { type ComponentType, type PropsWithChildren, useEffect, useState } from 'react';
import { useRootBusinessPublicUuid } from '#core/business';
import { isWebViewWantedState } from './webViewDemand';

/** The first screens' own requests come first. */
const QUIET_DELAY = 2000;

/** Gets web views ready once the first screen stands, or as soon as a page of the admin is opened. */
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
