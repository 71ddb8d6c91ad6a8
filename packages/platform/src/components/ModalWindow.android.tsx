import { Modal } from 'react-native';
import { useOwnWindow } from '../app-state/ownWindows';
import { useSettlingAround } from '../settling/settling';
import type { ModalWindowProps } from './ModalWindow';

export function ModalWindow({ isLeaving, label, ...props }: ModalWindowProps) {
  useSettlingAround(props.visible && !isLeaving);
  useOwnWindow(props.visible);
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
