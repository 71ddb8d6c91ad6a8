import type { ComponentProps, ReactNode } from 'react';
import type Animated from 'react-native-reanimated';
import type { MoveMoneySuccessState } from '#components/transfers';
import type { CapturedImage } from './checkDepositCaptureRoute';

export interface CheckDepositFormProps {
  capturedImages: readonly CapturedImage[];
  /** Another one for each capture. */
  captureSessionKey: string;
  /** A deposit that the bank has sent back, in place of a new one. */
  checkDepositId?: string;
  onClose: () => void;
  onDepositAnother: () => void;
  /** Gives the new images, or null when none were taken. */
  onRetakeImages: () => Promise<readonly CapturedImage[] | null>;
  onSubmitSuccess: (state: MoveMoneySuccessState) => void;
  /** It is on its way out: it still shows, but takes no press. */
  isLeaving: boolean;
  style: ComponentProps<typeof Animated.View>['style'];
}

export function CheckDepositForm(_props: CheckDepositFormProps): ReactNode {
  return null;
}
