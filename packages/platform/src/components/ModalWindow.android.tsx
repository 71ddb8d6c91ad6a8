import { Modal } from 'react-native';
import { useOwnWindow } from '../app-state/ownWindows';
import { useSettling } from '../settling/settling';
import type { ModalWindowProps } from './ModalWindow';

export function ModalWindow(props: ModalWindowProps) {
  useSettling(props.visible || null);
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
