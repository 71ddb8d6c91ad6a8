import 'expo';
import { AppRegistry } from 'react-native';
import { App } from './src/app/App';
import { showInPhoneFrame } from './src/app/simulator';

AppRegistry.registerComponent('Ledgora', () => App);
// On the phone the host application starts it; a page starts itself.
if (process.env.EXPO_OS === 'web' && !showInPhoneFrame())
  AppRegistry.runApplication('Ledgora', { rootTag: document.getElementById('root') });
