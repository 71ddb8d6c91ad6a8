import { defineRoute } from '#core/navigation';
import { WelcomeScreen } from './WelcomeScreen';

export const welcomeRoute = defineRoute()({
  id: 'ledgora:welcome',
  name: 'Welcome',
  // Every start shows it: waiting for it would only show an empty page first.
  component: WelcomeScreen,
  navigationType: 'screen',
  initialRoute: true,
  options: { animation: 'fade' },
  path: 'welcome',
  linkable: false,
  title: { en: 'Welcome' },
});
