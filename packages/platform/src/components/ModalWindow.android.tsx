import { Modal } from 'react-native';
import { useSettling } from '../settling/settling';
import type { ModalWindowProps } from './ModalWindow';

export function ModalWindow(props: ModalWindowProps) {
  useSettling(props.visible || null);
  return (
    <Modal
      transparent
      animationType="none"
      statusBarTranslucent
      navigationBarTranslucent
      {...props}
    />
  );
}
