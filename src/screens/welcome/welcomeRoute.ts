import { lazy } from 'react';
import { defineRoute } from '#app/navigators';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      Welcome: undefined;
    }
  }
}

export const welcomeRoute = defineRoute()({
  id: 'ledgora:welcome',
  name: 'Welcome',
  component: lazy(() => import('./WelcomeScreen').then((m) => ({ default: m.WelcomeScreen }))),
  navigationType: 'screen',
  initialRoute: true,
  options: { animation: 'fade' },
  path: 'welcome',
  linkable: false,
  title: { en: 'Welcome' },
});
