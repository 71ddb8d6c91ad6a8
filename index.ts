// First of all: whoever asks for the time later asks this clock.
import '@ledgora/design-kit/clock';
import 'expo';
import { crashReporter } from '@ledgora/platform/crash-reporter';
import { AppRegistry } from 'react-native';
import { App } from './src/app/App';
import { showInPhoneFrame } from './src/app/simulator/phoneFrame';

// Before the app: the bundle loads a module when its first use comes, and the next line is that.
crashReporter.start();

AppRegistry.registerComponent('Ledgora', () => App);
// On the phone the host application starts it; a page starts itself.
if (process.env.EXPO_OS === 'web' && !showInPhoneFrame())
  AppRegistry.runApplication('Ledgora', {
    initialProps: {},
    rootTag: document.getElementById('root') as never,
  });
