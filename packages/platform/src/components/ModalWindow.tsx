import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { Modal, type ModalProps } from 'react-native';
import { backButton } from '../back-button/backButton';

export interface ModalWindowProps {
  visible: boolean;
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
export function ModalWindow({ visible, onRequestClose, ...props }: ModalWindowProps) {
  const close = useEffectEvent(onRequestClose);
  useEffect(() => {
    if (!visible) return;
    // A phone asks its topmost window by itself; this answers for the browser.
    return backButton.onPress(() => {
      close();
      return true;
    });
  }, [visible]);
  return (
    <Modal
      transparent
      animationType="none"
      statusBarTranslucent
      navigationBarTranslucent
      visible={visible}
      onRequestClose={onRequestClose}
      {...props}
    />
  );
}
