import type { ReactNode } from 'react';
import type { ModalProps } from 'react-native';

export interface ModalWindowProps {
  visible: boolean;
  /** What a screen reader calls it in a browser. On a phone it says only what is inside. */
  label: string | undefined;
  /** Its content is closing: presses are debounced now, and not again once it has closed. */
  isLeaving?: boolean;
  /** The user wants to leave by the system's means: the back button, or Escape. */
  onRequestClose: () => void;
  /** Every orientation by default. */
  supportedOrientations?: ModalProps['supportedOrientations'];
  children: ReactNode;
}

/**
 * A see-through window over the whole app, without any motion of its own. It is a window of its
 * own on the phone: theme and safe areas have to be provided anew inside.
 */
export declare function ModalWindow(props: ModalWindowProps): ReactNode;
