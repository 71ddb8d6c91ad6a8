import type { NavigatorScreenParams } from '@react-navigation/native';
import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      /** `{ screen: 'Timeline' }` opens that tab. */
      Main: NavigatorScreenParams<Record<string, undefined>> | undefined;
    }
  }
}

export const mainRoute = defineRoute()({
  id: 'ledgora:main',
  name: 'Main',
  component: lazyScreen(() => import('./MainScreen').then((m) => m.MainScreen)),
  navigationType: 'screen',
  options: { animation: 'fade', gestureEnabled: false },
  linkable: false,
  title: { en: 'Ledgora' },
});
