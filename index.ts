// Imported first, so that every later module that asks for the time asks this clock.
import '@ledgora/design-kit/clock';
import 'expo';
import { crashReporter } from '@ledgora/platform/crash-reporter';
import { AppRegistry } from 'react-native';
import { App } from './src/app/App';
import { showInPhoneFrame } from './src/app/simulator/phoneFrame';

// Before the app's modules run: the bundle evaluates `App` at its first use, on the next line.
crashReporter.start();

AppRegistry.registerComponent('Ledgora', () => App);
// On the phone the host application starts it; a page starts itself.
if (process.env.EXPO_OS === 'web' && !showInPhoneFrame())
  AppRegistry.runApplication('Ledgora', {
    initialProps: {},
    rootTag: document.getElementById('root') as never,
  });
