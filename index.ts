// First of all: whoever asks for the time later asks this clock.
import '@ledgora/design-kit/clock';
import 'expo';
import { AppRegistry } from 'react-native';
import { App } from './src/app/App';
import { showInPhoneFrame } from './src/app/simulator/phoneFrame';

AppRegistry.registerComponent('Ledgora', () => App);
// On the phone the host application starts it; a page starts itself.
if (process.env.EXPO_OS === 'web' && !showInPhoneFrame())
  AppRegistry.runApplication('Ledgora', {
    initialProps: {},
    rootTag: document.getElementById('root') as never,
  });
