import { GestureArea } from '@ledgora/platform/components';
import { WebViewsProvider } from '@ledgora/platform/web-view';
import { Provider as AtomStoreProvider } from 'jotai';
import type { ComponentType, PropsWithChildren, ReactNode } from 'react';
import { ScreenStateProvider } from '#components/screen-state';
import { BusinessContextProvider, DestinationsProvider } from '#core/business';
import { IncomingNotificationProvider } from '#core/navigation';
import { JorvEventContextSync, JorvProvider } from '#core/reports';
import { MFAPushCodeProvider, VendrixIdentityProvider } from '#identity';
import { WebViewCacheSetupWrapper } from '../../screens/admin-web/WebViewCacheSetupWrapper';
import { LegalTranslations } from '../legal/LegalTranslations';
import { JorvInteractionTrackingProvider } from '../observability/JorvInteractionTrackingProvider';
import { AurelinProvider } from './AurelinProvider';
import { BetaFlagsProvider } from './BetaFlagsProvider';
import { BusinessProvider } from './BusinessProvider';
import { ErrorBoundary } from './ErrorBoundary';
import { I18nContextProvider } from './I18nContextProvider';
import { NativeBridges } from './NativeBridges';
import { NavigationProvider } from './NavigationProvider';

type Provider = ComponentType<PropsWithChildren>;

const JorvEventContext: Provider = ({ children }) => (
  <>
    <JorvEventContextSync />
    {children}
  </>
);

/** The providers around the screens, outermost first. Each lives as long as the app. */
export const providers: readonly (readonly [string, Provider])[] = [
  ['atom store', AtomStoreProvider],
  ['screen state', ScreenStateProvider],
  ['MFA push codes', MFAPushCodeProvider],
  ['incoming notification', IncomingNotificationProvider],
  ['Jorv analytics', JorvProvider],
  ['interaction tracking', JorvInteractionTrackingProvider],
  ['design system', AurelinProvider],
  ['i18n', I18nContextProvider],
  ['navigation', NavigationProvider],
  ['gestures', GestureArea],
  ['web views', WebViewsProvider],
  ['business context', BusinessContextProvider],
  ['identity', VendrixIdentityProvider],
  ['error boundary', ErrorBoundary],
  ['beta flags', BetaFlagsProvider],
  ['web-view cache', WebViewCacheSetupWrapper],
  ['business', BusinessProvider],
  ['Jorv event context', JorvEventContext],
  ['native bridges', NativeBridges],
  ['destinations', DestinationsProvider],
  ['legal texts', LegalTranslations],
];

export const AppProviders = ({ children }: { children: ReactNode }) =>
  providers.reduceRight(
    (inside, [name, Provider]) => <Provider key={name}>{inside}</Provider>,
    children,
  );
