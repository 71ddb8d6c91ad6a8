import type { ToastModule } from './toast';

export const ToastNativeModule: ToastModule | undefined = undefined;
