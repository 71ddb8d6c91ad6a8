import 'expo';
import { AppRegistry } from 'react-native';
import { App } from './src/app/App';

AppRegistry.registerComponent('Ledgora', () => App);
// On the phone the host application starts it; a page starts itself.
if (process.env.EXPO_OS === 'web')
  AppRegistry.runApplication('Ledgora', { rootTag: document.getElementById('root') });
