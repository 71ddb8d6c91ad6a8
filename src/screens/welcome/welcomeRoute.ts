import { lazy } from 'react';
import { defineRoute } from '#app/navigators';

export const welcomeRoute = defineRoute()({
  name: 'Welcome',
  component: lazy(() => import('./WelcomeScreen').then((m) => ({ default: m.WelcomeScreen }))),
  path: 'welcome',
});
