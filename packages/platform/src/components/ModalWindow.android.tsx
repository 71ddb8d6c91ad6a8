import { Modal } from 'react-native';
import type { ModalWindowProps } from './ModalWindow';

export const ModalWindow = (props: ModalWindowProps) => (
  <Modal
    transparent
    animationType="none"
    statusBarTranslucent
    navigationBarTranslucent
    {...props}
  />
);
