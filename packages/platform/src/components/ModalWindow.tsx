import type { ReactNode } from 'react';
import type { ModalProps } from 'react-native';

export interface ModalWindowProps {
  visible: boolean;
  /** The window's name for screen readers in a browser. On a phone they only read its content. */
  label: string | undefined;
  /**
   * The content is closing: presses are debounced now, and not again once the window has closed.
   */
  isLeaving?: boolean;
  /** The user wants to leave by the system's means: the back button, or Escape. */
  onRequestClose: () => void;
  /** Every orientation by default. */
  supportedOrientations?: ModalProps['supportedOrientations'];
  children: ReactNode;
}

/**
 * A transparent window over the whole app, without an animation. On a phone it is a window of its
 * own; React's contexts reach its content all the same.
 */
export declare function ModalWindow(props: ModalWindowProps): ReactNode;
