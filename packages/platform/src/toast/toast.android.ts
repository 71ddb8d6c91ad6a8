import { NativeModules } from 'react-native';
import type { ToastModule } from './toast';

export const ToastNativeModule: ToastModule | undefined = NativeModules.ToastNativeModule;
