import { Modal } from 'react-native';
import { useOwnWindow } from '../app-state/ownWindows';
import { useDebouncedPressesAround } from '../debounce/debouncePresses';
import type { ModalWindowProps } from './ModalWindow';

export function ModalWindow({ isLeaving, label, ...props }: ModalWindowProps) {
  useDebouncedPressesAround(props.visible && !isLeaving);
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
