import { createNativeScreen } from '#components/native-screen';
import { defineRoute } from '#core/navigation';

/** A photo of one side of a check, stored on the phone. */
export interface CapturedImage {
  type: 'check_front' | 'check_back';
  /** The file's path, without a scheme. */
  image: string;
}

declare global {
  namespace ReactNavigation {
    interface RouteResults {
      /** Any other result means that no photo was taken. */
      CheckDepositCapture: { action: 'captured'; images: readonly CapturedImage[] };
    }
  }
}

export const checkDepositCaptureRoute = defineRoute()({
  id: 'ledgora:check-deposit-capture',
  name: 'CheckDepositCapture',
  component: createNativeScreen('CheckDepositCapture', () =>
    import('./CheckCapture').then((m) => m.CheckCapture),
  ),
  navigationType: 'modal',
  presentationStyle: 'fullScreenModal',
  options: {
    animation: 'slide_from_bottom',
    statusBarHidden: true,
    autoHideHomeIndicator: true,
  },
  path: 'check-deposit/capture',
  linkable: false,
  title: { en: 'Capture check' },
});
